#include "core/popups/popup_dark_effect.h"

#include "engine/motion/tween.h"
#include "engine/ui/builder.h"

namespace game {

void PopupDarkEffect::SetActive(bool flag) {
    engine::KillTweens(image);
    if (flag) image->object->SetActive(true);
    image->color = flag ? disabledColor : enabledColor;
    auto fade =
        engine::Tint(image, flag ? enabledColor : disabledColor, flag ? enabledDuration : disabledDuration);
    if (!flag) fade.OnComplete(image, [](engine::ui::Image& shown) { shown.object->SetActive(false); });
}

void PopupDarkEffect::SetActiveImmediately(bool flag) {
    engine::KillTweens(image);
    image->color = flag ? enabledColor : disabledColor;
}

bool PopupDarkEffect::IsActive() const { return image->object->IsActive(); }

namespace {

engine::Ref<PopupDarkEffect> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "dark background", .anchor = engine::ui::Fill});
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
