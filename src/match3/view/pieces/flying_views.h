#pragma once

#include "engine/component.h"
#include "engine/motion/animator.h"
#include "engine/motion/trail.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

// What a power-up sends across the board. When it has done its work, it is hidden, and goes when its sparks
// and its trail have faded.
class FlyingPieceBehaviour : public engine::Component, public FlyingPieceView {
public:
    engine::Ref<engine::SceneObject> rotatorTransform, rocketTransform;

    void Init() override { object->SetActive(true); }
    void SetLocalPosition(engine::Vec3 to) override; // one that isn't a number is ignored
    void SetLocalScale(engine::Vec3 to) override { object->SetLocalScale(to); }
    void RemoveFromGameAfter(float seconds) override;
    void RemoveFromGame() { engine::Destroy(object); }
};

// Half a rocket.
class RocketPieceBehaviour : public FlyingPieceBehaviour {
public:
    std::vector<engine::Ref<engine::SceneObject>> verticalWidgets, horizontalWidgets;

    // Up and down turn the rotator the same way: the picture in it points up or down by itself.
    void SetDirection(engine::Vec2 direction) override;
};

class SeekingMissileBehaviour : public FlyingPieceBehaviour {
public:
    engine::Ref<engine::TrailRenderer> trailRenderer;
    SpriteSortingSettings sortingLayer; // of the trail

    void Init() override;
    void SetDirection(engine::Vec2 direction) override; // where its tail points
    void ClearTrail() override;
};

class HammerAnimationBehaviour : public engine::Component, public HammerAnimationView {
public:
    engine::Ref<engine::Animator> animationPlayer;
    std::string animationName = "Take 001";
    int frameOfHit = 30;
    float frameRate = 30;
    engine::Ref<engine::SceneObject> hammerIcon, powerHammerIcon;

    void Init(PowerupType type) override;
    void SetLocalPosition(engine::Vec3 to) override { object->SetLocalPosition(to); }
    float AnimationTime() const override;
    float AnimationNormalizedTime() const override;
    float TimeWhenHammerHit() const override { return float(frameOfHit) / frameRate; }
    void RemoveFromGame() override { engine::Destroy(object); }
};

} // namespace ZVMatch3
