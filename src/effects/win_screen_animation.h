#pragma once

#include <functional>
#include <string>

#include "engine/motion/animator.h"

namespace game {

// Plays one clip and tells when it is half over and when it ends. Then it hides itself.
class WinScreenAnimation : public engine::Component {
public:
    engine::Ref<engine::Animator> animationAnimator;
    engine::Ref<engine::SceneObject> animationTransform; // seen while it plays
    std::string stateNameToPlay;
    float normalizedTimeOfMiddle = 0.5f;

    // Both come once, the middle first.
    void ShowAnimation(std::function<void()> onMiddle, std::function<void()> onEnd);

private:
    engine::Routine Play(std::function<void()> onMiddle, std::function<void()> onEnd);
    bool IsPast(float share) const;

    engine::Running animation;
};

} // namespace game
