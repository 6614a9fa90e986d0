/*
 * Flies a star from its counter to a bought thing, where it changes size and fades under a flash.
 * Show activates the object and starts the routine Play, which Update steps on until it hides the
 * object and calls onEnd.
 */
#include "screens/level/star_consume_animation.h"

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/ui/builder.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

using engine::Clamp01;
using engine::Vec3;

const StarConsumeSettings& StarConsumeAnimation::Settings() {
    return ScreenSettings::Get().starConsumeSettings;
}

void StarConsumeAnimation::Show(const InitParams& params) {
    object->SetActive(true);
    animationEnumerator = Play(params);
    // Stepped at once, so the star is reset and animateTarget is called before Show returns.
    animationEnumerator.Step();
}

// The parameters are taken by value, as the routine runs on after the caller's own may be gone.
engine::Routine StarConsumeAnimation::Play(InitParams params) {
    const StarConsumeSettings settings = Settings();
    engine::SceneObject& shown = *star.place;
    // Turns a world position into one local to this object and drops the depth, so the star moves
    // within the plane of the screen.
    const auto flat = [this](Vec3 place) {
        place = object->ToLocal(place);
        return Vec3(place.x, place.y, 0);
    };
    star.mainGroup->alpha = 1;
    ZVUtil::Hide(star.whiteOutImage);
    engine::Call(params.animateTarget, settings.animationDelayDuration);
    // Without a counter star the flight begins at this object's own origin.
    const Vec3 start = originStarTransform ? flat(originStarTransform->Position()) : Vec3(0);
    const Vec3 end = flat(params.target);

    co_await During(settings.moveDuration, -FrameTime(), [&](float share) {
        const float k = settings.moveCurve.Eval(share);
        // The curve may leave the range 0 to 1, which suits the movement but not the alpha: at 1.1
        // the star is a tenth past its target, while the alpha stays at its end value.
        star.mainGroup->alpha = engine::Lerp(1.0f, settings.moveEndAlpha, Clamp01(k));
        shown.SetLocalPosition(glm::mix(start, end, k));
        shown.SetLocalScale(Vec3(engine::Lerp(settings.moveStartScale, settings.moveEndScale, k)));
    });
    // Set exactly, because the curve need not end at 1.
    shown.SetLocalPosition(end);
    ZVUtil::Show(star.whiteOutImage);
    co_await During(settings.scaleDuration, -FrameTime(), [&](float share) {
        const float k = settings.scaleCurve.Eval(share);
        shown.SetLocalScale(Vec3(engine::Lerp(settings.moveEndScale, settings.endScale, k)));
        star.mainGroup->alpha = engine::Lerp(settings.moveEndAlpha, 0.0f, Clamp01(k));
        ZVUtil::SetAlpha(star.whiteOutImage, k * settings.whiteoutAlphaEnd);
    });
    object->SetActive(false);
    engine::Call(params.onEnd);
}

namespace {

namespace ui = engine::ui;

engine::Ref<StarConsumeAnimation> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "star that pays"});
    auto animation = place.Add<StarConsumeAnimation>();
    const auto star = place.Empty({.name = "star"});
    animation->star.place = &star.Object();
    animation->star.mainGroup =
        star.Image({.picture = "icons/star", .size = {150, 150}}).Add<ui::CanvasGroup>();
    // The flash doesn't fade with the star.
    animation->star.whiteOutImage =
        star.Image({.name = "flash", .picture = "effects/soft_dot", .size = {240, 240}});
    return animation;
}

} // namespace

const engine::Template<StarConsumeAnimation> StarConsumeTemplate{"StarConsumeAnimation", Recipe};

} // namespace ZVMatch3
