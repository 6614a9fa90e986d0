#pragma once

#include <memory>

#include "classic/idle/animation_controller.h"
#include "engine/component.h"
#include "engine/motion/animator.h"

namespace classic {

// Whatever on the classic board can come to life while the player thinks.
class AnimationObject : public engine::Component {
public:
    using IdleAnimationType = AnimationController::IdleAnimationType;

    engine::Ref<engine::Animator> animator; // if it has one
    IdleAnimationType aniType = IdleAnimationType::None;

    // Whether it takes part when things of that kind are played. What never rests doesn't.
    virtual bool IsPlayedAs(IdleAnimationType) const { return false; }
    virtual void PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty>) {}
    // Rests until it is played, unless its kind never rests.
    void Started() override;

protected:
    // So that those who play it together begin one after the other.
    void PlayInTurn(std::shared_ptr<AnimationProperty> property);

private:
    engine::Routine WaitAndPlay(std::shared_ptr<AnimationProperty> property);
};

} // namespace classic
