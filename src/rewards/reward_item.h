#pragma once

#include "core/scenes/particle_utilities.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_renderer.h"
#include "rewards/reward_type.h"

namespace game {

// One of the goods that a pop-up shows: a picture in the world before the pop-ups' camera, with its count. It
// is no part of the pop-up: once collected it flies to its counter, acts there, and goes by itself.
class RewardItemController : public engine::Component {
public:
    engine::Callback<> CompleteAction; // when it has arrived, or goes without a flight
    RewardType type = RewardType::CurrencyCoin;

    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::TextRenderer> countLabel;
    engine::Ref<engine::ParticleSystem> parentParticleSystem; // trails behind it
    engine::Ref<engine::ParticleSystem> glowParticleSystem;   // while it waits

    virtual void SetCount(const std::string& count);
    virtual void SetAsCollectedMode(); // neither count nor glow
    void CollectWithTarget(engine::Vec3 targetPosition, float delay);
    void ShrinkAway(); // in place of a flight
    void TakeAway();   // at once, acting as if it had arrived

protected:
    virtual engine::Routine CollectWithTargetRoutine(engine::Vec3 targetPosition, float delay);
    void Complete(); // once, however it ends
};

// Sends a stream of particles in its place.
class RewardItemParticle : public RewardItemController {
public:
    engine::Ref<CollectParticles> collectParticles;

    void SetAsCollectedMode() override;

protected:
    engine::Routine CollectWithTargetRoutine(engine::Vec3 targetPosition, float delay) override;
};

} // namespace game
