/*
 * Moves one object along a bowed path from its source to a point, with a particle trail on the way
 * and a burst at the end. StartWithTarget works out the path once and keeps it in the fields. Fly
 * then hands the share of the time gone by to SetPosition, which derives the place from those
 * fields alone. The source and both particle systems have to be set before the first start, which
 * BuildFlyingCoins does.
 */
#include "home/items/flying_coins.h"

#include <cmath>

#include "core/basics/frame_time.h"

namespace Decor {

using engine::Clamp01;
using engine::Vec2;
using engine::Vec3;

// The returned length lets the caller run something else for the same time as the flight.
float FlyingCoinsController::StartWithTarget(Vec2 endPoint, engine::Callback<> onComplete) {
    constexpr float longWay = 40; // in the room's units
    startPoint = Vec2(sourceTransform->Position());
    target = endPoint;
    const Vec2 way = target - startPoint;
    const float length = std::hypot(way.x, way.y), share = length / longWay;
    // The way turned a quarter to the left, with length 1. A target on top of the start would
    // divide by zero, so it gets no bow.
    normal = length > 0.00001f ? Vec2(-way.y, way.x) / length : Vec2(0);
    // Between 0.6 and 0.75 seconds: a way of 20 gives 0.375, raised to 0.6, and from 40 on it
    // stays at 0.75.
    duration = std::max(0.6f, std::min(share, 1.0f) * 0.75f);
    // A way of 20 has share 0.5 and a bow of 2.4. The sign follows the direction, so that the bow
    // hangs downwards whether the flight goes left or right.
    outRange = engine::Clamp((share - 0.3f) * 12, 2, 8) * (target.x < startPoint.x ? 1.0f : -1.0f);

    object->SetPosition(Vec3(startPoint, 0));
    // Two flights would move the same object through the same fields, so the old one ends before
    // the new one runs.
    StopRoutines();
    coinParticleSystem->settings.duration = duration;
    coinParticleSystem->Play();
    Run(Fly(std::move(onComplete)));
    return duration;
}

engine::Routine FlyingCoinsController::Fly(engine::Callback<> onComplete) {
    co_await game::During(duration, [this](float share) { SetPosition(share); });
    co_await engine::NextFrame{};
    contactParticleSystem->Play();
    onComplete();
}

// Fast at first, and in a bow that is widest in the middle.
void FlyingCoinsController::SetPosition(float share) {
    // With the linear curve, half the time gives rest 0.5 and along 0.75, where the bow has 0.75
    // of its width. It is widest at along 0.5, after about 0.29 of the time.
    const float rest = curveEvaluator.Eval(1 - share), along = 1 - rest * rest, fromMiddle = 2 * along - 1;
    const Vec2 place = engine::LerpUnclamped(startPoint, target, Clamp01(along)) +
                       normal * outRange * (1 - fromMiddle * fromMiddle);
    // The angle is that of the line from the start to the present place, not of the path's own
    // slope.
    const Vec2 flown = place - startPoint;
    object->SetEuler({0, 0, glm::degrees(std::atan2(flown.y, flown.x))});
    object->SetPosition(Vec3(place, 0));
}

namespace {

engine::Ref<engine::ParticleSystem> BuildTrail(const engine::Builder& flying, const std::string& picture) {
    auto trail = flying.Child("trail").Add<engine::ParticleSystem>();
    trail->sortingLayer = engine::SortingLayerByName("UI");
    trail->sortingOrder = 100;
    // No duration here, since StartWithTarget sets it for each flight.
    trail->settings = {.picture = picture,
                       .playsOnEnable = false,
                       .rate = 26,
                       .shape = engine::EmissionShape::Circle,
                       .size = {0.8f, 0.8f},
                       .lifetime = {0.25f, 0.45f},
                       .speed = {0, 1.5f},
                       .startSize = {2.6f, 3.6f},
                       .startAngle = {-40, 40},
                       .spin = {-200, 200},
                       .sizeOverLife = {{{0, 1, 0, 0}, {0.6f, 0.9f, 0, 0}, {1, 0, -2, 0}}}};
    return trail;
}

engine::Ref<engine::ParticleSystem> BuildContact(const engine::Builder& flying) {
    auto contact = flying.Child("contact").Add<engine::ParticleSystem>();
    contact->sortingLayer = engine::SortingLayerByName("UI");
    // One above the trail, so that the burst is drawn over it.
    contact->sortingOrder = 101;
    contact->settings = {.picture = "effects/star",
                         .duration = 0.2f,
                         .playsOnEnable = false,
                         .bursts = {{.from = 16, .to = 20}},
                         .lifetime = {0.3f, 0.6f},
                         .speed = {8, 18},
                         .startSize = {1.2f, 2.6f},
                         .colors = {{1, 0.92f, 0.45f, 1}, engine::White},
                         .spin = {-200, 200},
                         .sizeOverLife = {{{0, 1, 0, 0}, {1, 0, -2, 0}}}};
    return contact;
}

} // namespace

engine::Ref<FlyingCoinsController> BuildFlyingCoins(engine::Builder& build, const std::string& picture,
                                                    engine::Ref<engine::SceneObject> counter) {
    const engine::Builder here = build.Child("flying " + picture);
    auto flying = here.Add<FlyingCoinsController>();
    // Only the reference is kept. The position is read at each start, so a counter that has moved
    // is still the starting point.
    flying->sourceTransform = counter;
    flying->coinParticleSystem = BuildTrail(here, picture);
    flying->contactParticleSystem = BuildContact(here);
    return flying;
}

} // namespace Decor
