/*
 * Moves, turns and removes what flies over the board, and reports the time of the hammer's swing.
 * Directions become angles on the rotator, and removal hides the picture first and destroys the
 * object later.
 */
#include "match3/view/pieces/flying_views.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/app.h"
#include "engine/lists.h"
#include "engine/motion/particles.h"
#include "match3/view/pieces/transform_behaviour.h"

namespace ZVMatch3 {

using engine::Vec2;

void FlyingPieceBehaviour::SetLocalPosition(engine::Vec3 to) {
    // A sum with one NaN is NaN, so one test covers all three.
    if (!std::isnan(to.x + to.y + to.z)) object->SetLocalPosition(to);
}

// The seconds should cover the longest life of sparks and trail, or they are cut off.
void FlyingPieceBehaviour::RemoveFromGameAfter(float seconds) {
    SetShown(rocketTransform, false);
    for (const auto& sparks : object->AllInChildren<engine::ParticleSystem>()) sparks->emits = false;
    for (const auto& trail : object->AllInChildren<engine::TrailRenderer>()) trail->emits = false;
    engine::Destroy(object, seconds);
}

void RocketPieceBehaviour::SetDirection(Vec2 direction) {
    const float length = glm::length(direction);
    // Rounding could push the quotient past 1, where acos gives NaN.
    const float fromUp = length < 1e-15f ? 0 : std::acos(engine::Clamp(direction.y / length, -1, 1));
    // Up gives 0 + 180, down 180 + 0, right 90 and left 90 + 180.
    const float turned = glm::degrees(fromUp) + (direction.y > 0 || direction.x < 0 ? 180.0f : 0.0f);
    if (rotatorTransform) rotatorTransform->SetLocalRotation(engine::AngleAxis(turned, {0, 0, 1}));
    // That is the same for up and down: the picture inside points down by another half turn.
    if (rocketTransform) rocketTransform->SetLocalEuler({0, 0, direction.y < 0 ? 180.0f : 0.0f});
    for (const auto& widget : verticalWidgets) SetShown(widget, direction.y != 0);
    for (const auto& widget : horizontalWidgets) SetShown(widget, direction.x != 0);
}

void SeekingMissileBehaviour::Init() {
    FlyingPieceBehaviour::Init();
    if (!trailRenderer) return;
    trailRenderer->sortingLayer = sortingLayer.sortingLayerId;
    trailRenderer->sortingOrder = sortingLayer.sortingOrder;
}

void SeekingMissileBehaviour::SetDirection(Vec2 direction) {
    if (!rotatorTransform) return;
    // Down is 0, right 90, up 180. Zero is handled apart, as atan2(0, -0) would give 180.
    const float fromDown = direction == Vec2(0) ? 0 : glm::degrees(std::atan2(direction.x, -direction.y));
    rotatorTransform->SetLocalRotation(engine::AngleAxis(fromDown, {0, 0, 1}));
}

void SeekingMissileBehaviour::ClearTrail() {
    if (trailRenderer) trailRenderer->Clear();
}

// ---- the hammer

void HammerAnimationBehaviour::Init(PowerupType type) {
    SetShown(hammerIcon, type == PowerupType::Hammer);
    SetShown(powerHammerIcon, type == PowerupType::PowerHammer);
}

float HammerAnimationBehaviour::AnimationNormalizedTime() const {
    // Without a playing animation it counts as finished.
    return animationPlayer && animationPlayer->IsPlaying() ? animationPlayer->NormalizedTime() : 1;
}

float HammerAnimationBehaviour::AnimationTime() const {
    if (!animationPlayer) return 0;
    const auto* clip = engine::FindIn(animationPlayer->clips, animationName, &engine::AnimationClip::name);
    // For example, 0.625 of a clip of 0.8 seconds is 0.5.
    return clip ? animationPlayer->NormalizedTime() * clip->length : 0;
}

} // namespace ZVMatch3
