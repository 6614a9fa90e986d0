/*
 * Starts the tweens with which pop-ups grow, fade and fly. Scaling and fading set their start
 * value at once, even with a delay, so the old value isn't seen while waiting. If there is nothing
 * to animate, these two return an empty tween.
 */
#include "core/popups/popup_animation_utility.h"

#include "core/basics/zv_math.h"

namespace game::PopupAnimationUtility {

engine::Tween AnimateScale(engine::Posed what, engine::Ease ease, float startScale, float targetScale,
                           float duration, float delayTime, bool doKill) {
    if (!what.object) return {};
    // Comes before the start value is set, so that an older tween can't overwrite it.
    if (doKill) engine::KillTweens(what.object);
    what.object->SetLocalScale(engine::Vec3(startScale));
    return engine::Scale(what, targetScale, duration).SetEase(ease).SetDelay(delayTime);
}

engine::Tween AnimadeAlpha(engine::Ref<engine::ui::CanvasGroup> group, engine::Ease ease, float sourceAlpha,
                           float targetAlpha, float duration, float delayTime, bool doKill) {
    if (!group) return {};
    if (doKill) engine::KillTweens(group);
    group->alpha = sourceAlpha;
    return engine::Fade(group, targetAlpha, duration).SetEase(ease).SetDelay(delayTime);
}

engine::Tween MoveOver(engine::Posed what, engine::Vec3 from, engine::Vec3 over, engine::Vec3 to,
                       float duration) {
    // The points are captured by copy because the tween runs on after this call has returned.
    return engine::Animate(0, 1, duration, what.object, [=](engine::SceneObject& flying, float t) {
        flying.SetPosition(ZVMath::Bezier(t, from, over, to));
    });
}

} // namespace game::PopupAnimationUtility
