/*
 * Fades an image between two colours. SetActive only chooses the direction and shows the image;
 * Update moves darkness that way, derives the colour from it and hides the image once it is back
 * at 0.
 */
#include "core/popups/popup_dark_effect.h"

#include "core/basics/frame_time.h"
#include "engine/ui/builder.h"

namespace game {

void PopupDarkEffect::SetActive(bool flag) {
    isDarkening = flag;
    if (flag) image->object->SetActive(true);
}

void PopupDarkEffect::SetActiveImmediately(bool flag) {
    SetActive(flag);
    // With darkness at its end already, Update has no way left to go: it sets the colour and, for
    // false, hides the image.
    darkness = flag ? 1 : 0;
    Update();
}

void PopupDarkEffect::Update() {
    if (!IsActive()) return;
    const float duration = isDarkening ? enabledDuration : disabledDuration;
    // The share of the whole way: a frame of 0.02 s in a duration of 0.5 s gives 0.04. Without a
    // duration one step does it all.
    const float step = duration > 0 ? FrameTime() / duration : 1;
    darkness = engine::MoveTowards(darkness, isDarkening ? 1 : 0, step);
    image->color = engine::Lerp(disabledColor, enabledColor, darkness);
    if (darkness == 0 && !isDarkening) image->object->SetActive(false);
}

bool PopupDarkEffect::IsActive() const { return image->object->IsActive(); }

namespace {

engine::Ref<PopupDarkEffect> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "dark background", .anchor = engine::ui::Fill});
    auto effect = place.Add<PopupDarkEffect>();
    // A night that is darkest at the edges, in which the pop-ups' light glows.
    effect->enabledColor = {0.09f, 0.063f, 0.184f, 0.9f};
    effect->disabledColor = effect->enabledColor.WithAlpha(0);
    effect->image = place
                        .Image({.name = "darkness",
                                .picture = "ui/darkness",
                                .anchor = engine::ui::Fill,
                                .color = effect->disabledColor})
                        .Hidden();
    return effect;
}

} // namespace

const engine::Template<PopupDarkEffect> PopupDarkEffectTemplate{"PopupDarkEffect", Recipe};

} // namespace game
