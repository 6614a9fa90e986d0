/*
 * Moves collected things from the board to their goal. SetupAnimation stores both ends, lets the
 * kind prepare its curve and starts a routine that, after an optional delay, calls Place with the
 * share of the time gone by. The base class sets the depth after each Place, so the kinds only
 * care about x, y, size and turn.
 */
#include "classic/hud/throw_collect_item.h"

#include <cmath>

#include "classic/levels/utils.h"
#include "core/basics/frame_time.h"
#include "engine/draw/sprite_renderer.h"

namespace classic {

using engine::Vec3;

namespace {

// A parabola: 0 at both ends, 1 in the middle, 0.75 at a quarter of the way.
constexpr float Bulge(float t) { return 1 - (2 * t - 1) * (2 * t - 1); }

} // namespace

void ThrowCollectItem::SetupAnimation(Vec3 beginPosition, Vec3 targetPosition, float duration,
                                      float delayTime) {
    begin = beginPosition;
    target = targetPosition;
    // Prepare reads begin and target, and Place needs what Prepare works out, so this order
    // matters.
    Prepare(duration);
    Run(FlyToTarget(duration, delayTime));
}

engine::Routine ThrowCollectItem::FlyToTarget(float duration, float delayTime) {
    if (delayTime > 0) co_await engine::Seconds{delayTime};
    co_await game::During(duration, [this](float share) {
        Place(share);
        const Vec3 at = object->Position();
        // What is lower and further left is in front.
        object->SetPosition({at.x, at.y, (at.x + at.y) * -0.01f - 5});
    });
}

void ThrowCollectItem::OnCurve(float t) {
    object->SetPosition(game::Utils::Bezier(t, begin, control, target));
}

void ThrownCollectBringdown::Place(float t) {
    // Half the time covers 1 - 0.5 * 0.5 = 0.75 of the way.
    object->SetPosition(engine::LerpUnclamped(begin, target, 1 - (1 - t) * (1 - t)));
}

void ThrownCollectCandy::Prepare(float duration) {
    control = engine::LerpUnclamped(target, begin, 0.35f) + Vec3(0, 275, 0);
    // A flight of 1.4 seconds rounds to 1 and spins 720 degrees in all, at about 514 a second. One
    // of 0.4 rounds to 0.
    rotationSpeed = std::nearbyint(duration) * 720 / duration; // whole turns; a short flight has none
}

void ThrownCollectCandy::Place(float t) {
    OnCurve(t);
    object->SetLocalScale(Vec3(1 + 0.4f * Bulge(t)));
    object->SetLocalEuler({0, 0, object->LocalEuler().z + rotationSpeed * game::FrameTime()});
}

void ThrownCollectGinger::Prepare(float) {
    control = engine::LerpUnclamped(target, begin, 0.7f) + Vec3(0, 150, 0);
    fromScale = toScale = object->LocalScale().x;
    const auto look = object->InChildren<engine::SpriteRenderer>();
    // Scales the picture to a height of 60: one 120 high at scale 1 ends at 0.5. Without a sprite
    // the size at the end is the size at the start.
    if (look && look->sprite) toScale = 60 / look->LocalRect().height * fromScale;
}

void ThrownCollectGinger::Place(float t) {
    OnCurve(t);
    // The switch at the middle can't be seen: Bulge is 1 there, and both branches give 1.25 times
    // fromScale.
    const float end = t < 0.5f ? fromScale : toScale;
    object->SetLocalScale(Vec3(end + Bulge(t) * (1.25f * fromScale - end)));
}

void ThrownCollectLiteChip::Prepare(float) { control = begin + Vec3(0, 225, 0); }

void ThrownCollectLiteChip::Place(float t) {
    OnCurve(t);
    object->SetLocalScale(Vec3(1 + 0.4f * Bulge(t)));
}

} // namespace classic
