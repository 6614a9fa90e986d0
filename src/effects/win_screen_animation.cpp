/*
 * Starts a clip and a routine that looks at its progress every frame, calls back at the middle and
 * the end, and then hides the objects.
 */
#include "effects/win_screen_animation.h"

#include "engine/callback.h"
#include "engine/scene_object.h"

namespace game {

void WinScreenAnimation::ShowAnimation(std::function<void()> onMiddle, std::function<void()> onEnd) {
    object->SetActive(true);
    animationTransform->SetActive(true);
    animationAnimator->Play(stateNameToPlay);
    // Ends the routine of an earlier call, so that two don't call back and hide side by side.
    animation.Stop();
    animation = Run(Play(std::move(onMiddle), std::move(onEnd)));
}

// Another clip that takes its place ends it too.
bool WinScreenAnimation::IsPast(float share) const {
    return !animationAnimator->IsIn(stateNameToPlay) || animationAnimator->NormalizedTime() >= share;
}

engine::Routine WinScreenAnimation::Play(std::function<void()> onMiddle, std::function<void()> onEnd) {
    co_await engine::NextFrame{};
    while (!IsPast(normalizedTimeOfMiddle)) co_await engine::NextFrame{};
    engine::Call(onMiddle);
    while (!IsPast(1)) co_await engine::NextFrame{};
    // Called while the objects are still active; they are hidden afterwards.
    engine::Call(onEnd);
    animationTransform->SetActive(false);
    object->SetActive(false);
}

} // namespace game
