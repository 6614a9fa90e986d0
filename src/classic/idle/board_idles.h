#pragma once

#include "classic/idle/animation_object.h"
#include "classic/levels/utils.h"

// Parts of the board that are neither pieces nor blockers and come to life all the same.
namespace classic {

// Their particles play, and their picture moves if it can.
template <AnimationController::IdleAnimationType kind>
class BoardIdle : public AnimationObject {
public:
    BoardIdle() { aniType = kind; }

    void PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty>) override {
        game::Utils::PlayChildrenParticleSystem(object);
        if (animator) animator->SetTrigger("SetIdle");
    }
};
using AnimationBoardLine = BoardIdle<AnimationController::IdleAnimationType::BoardLine>;
using AnimationMilk = BoardIdle<AnimationController::IdleAnimationType::MIlk>;
using AnimationRailPortal = BoardIdle<AnimationController::IdleAnimationType::RailPortal>;
using AnimationCreamTrailExit = BoardIdle<AnimationController::IdleAnimationType::CreamTrailExit>;
using AnimationBringdownEntry = BoardIdle<AnimationController::IdleAnimationType::BringdownEntryExit>;
using AnimationBringdownExit = AnimationBringdownEntry;

// A figure that waits under its tiles.
class AnimationGingermanUnderTile : public AnimationObject {
public:
    AnimationGingermanUnderTile() { aniType = IdleAnimationType::GingermanUnderTile; }
    bool IsPlayedAs(IdleAnimationType type) const override { return type == aniType; }

    void PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty> property) override {
        PlayInTurn(property);
    }
};

} // namespace classic
