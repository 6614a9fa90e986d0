/*
 * Works out how bright a cell is from short changes that run out and permanent lights that stay
 * until removed. Whatever is added or removed calls OnUpdate with 0, so the view changes at once
 * and no time passes.
 */
#include "match3/mechanics/light_slot_component.h"

#include "engine/lists.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

float LightSlotComponent::IntensityChangeProcessor::CurrentIntensity() const {
    if (timeActive < change.delay) return 0;
    // With delay 0.2 and duration 0.5, a time of 0.45 is halfway through the change.
    return change.Intensity(engine::Clamp01((timeActive - change.delay) / change.duration));
}

void LightSlotComponent::Init(engine::Ref<SlotLightView> view) {
    lightBehaviour = view;
    if (view) view->SetLight(brightness);
}

void LightSlotComponent::AddLight(float intensity) {
    AddLightWithDuration(intensity, Match3Settings::Instance().lightSlotSettings.fadeOut.duration);
}

void LightSlotComponent::AddLightWithDuration(float intensity, float duration) {
    const IntensityChange& fadeOut = Match3Settings::Instance().lightSlotSettings.fadeOut;
    // Works on a copy, so the shared settings keep their own range and duration.
    AddIntensityChange(fadeOut.IntensityRange(intensity, fadeOut.intensityRange.max).Duration(duration));
}

void LightSlotComponent::AddIntensityChange(const IntensityChange& change) {
    intensityChanges.push_back({change});
    OnUpdate(0);
}

void LightSlotComponent::AddLight(PermanentLight& light) {
    // Adding a light twice counts once. Only its address is kept, so it must be removed before it
    // dies.
    if (!engine::Contains(permanentLights, &light)) permanentLights.push_back(&light);
    OnUpdate(0);
}

void LightSlotComponent::RemoveLight(PermanentLight& light) {
    std::erase(permanentLights, &light);
    OnUpdate(0);
}

void LightSlotComponent::OnUpdate(float deltaTime) {
    for (auto& processor : intensityChanges) processor.timeActive += deltaTime;
    // Changes that have ended go before the sum, so they add nothing more.
    std::erase_if(intensityChanges, [](const auto& processor) { return processor.HasEnded(); });
    float sum = 0;
    for (const auto& processor : intensityChanges) sum += processor.CurrentIntensity();
    for (PermanentLight* light : permanentLights) sum += light->GetCurrentIntensity(*this);

    const float maxIntensity = Match3Settings::Instance().lightSlotSettings.maxIntensity;
    // With a maximum of 2, a sum of 1.5 gives 0.75 and a sum of 3 gives 1. A maximum of 0 means
    // dark and avoids the division.
    brightness = maxIntensity == 0 ? 0 : engine::Clamp01(sum / maxIntensity);
    if (lightBehaviour) lightBehaviour->SetLight(brightness);
    // Most cells are dark, in every step.
    SetAnswers({.isIdle = intensityChanges.empty() && permanentLights.empty()});
}

} // namespace ZVMatch3
