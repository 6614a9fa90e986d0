/*
 * Runs the delay and the animation as one routine, which Update steps and which sets alpha and
 * scale from the same share.
 */
#include "match3/view/screen/currency_prefab_animation.h"

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/callback.h"

namespace ZVMatch3 {

void CurrencyPrefabAnimation::Init() { Apply(0); }

void CurrencyPrefabAnimation::Play(float delay, std::function<void()> onEnd) {
    // Assigning drops a routine still under way, together with its onEnd. The first step is made
    // at once, so the opening pose doesn't wait for the next Update.
    animateInEnum = DoPlay(delay, std::move(onEnd));
    animateInEnum.Step();
}

engine::Routine CurrencyPrefabAnimation::DoPlay(float delay, std::function<void()> onEnd) {
    Init();
    co_await Wait(delay);
    co_await During(duration, [this](float share) { Apply(share); });
    engine::Call(onEnd);
}

void CurrencyPrefabAnimation::Apply(float share) {
    game::ZVUtil::SetAlpha(canvasGroup, alphaCurve.Eval(share));
    if (!targetTransform) return;
    const float scale = scaleCurve.Eval(share);
    engine::Vec3 all = targetTransform->LocalScale();
    if (scaler.scaleX) all.x = scale;
    if (scaler.scaleY) all.y = scale;
    if (scaler.scaleZ) all.z = scale;
    targetTransform->SetLocalScale(all);
}

} // namespace ZVMatch3
