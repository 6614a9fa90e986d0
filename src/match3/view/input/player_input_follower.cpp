/*
 * Switches the glow that follows a finger, and builds it from one trail and one spark system. A
 * press turns the parts off, moves them, turns them on and clears them; a release calls Stop(),
 * which ends the emission but leaves the objects active. The methods reach only what stands in
 * `particles` and `trails`, so a part that the recipe adds must be put in one of these lists.
 */
#include "match3/view/input/player_input_follower.h"

#include "match3/view/ground/board_order.h"

namespace ZVMatch3 {

void PlayerInputFollower::SetActive(bool active) {
    for (const auto& each : particles)
        if (each) each->object->SetActive(active);
    for (const auto& each : trails)
        if (each) {
            each->object->SetActive(active);
            // Stop() has cleared this flag, so a new press has to set it again.
            each->emits = active;
        }
}

void PlayerInputFollower::Stop() {
    for (const auto& each : particles)
        if (each) each->Stop();
    for (const auto& each : trails)
        if (each) each->emits = false;
}

void PlayerInputFollower::Clear() {
    for (const auto& each : particles)
        if (each) each->Clear();
    for (const auto& each : trails)
        if (each) each->Clear();
}

namespace {

engine::Ref<PlayerInputFollower> Follower(engine::Builder& build) {
    const engine::Builder follower = build.Child("finger_follower");
    auto view = follower.Add<PlayerInputFollower>();

    const auto trail = follower.Child("trail").Add<engine::TrailRenderer>();
    trail->sortingOrder = BoardOrder::Effect;
    trail->settings = {.lifetime = 0.25f,
                       .width = 0.28f,
                       .color = {{{0, {1, 1, 0.9f, 0.55f}}, {1, {1, 0.85f, 0.5f, 0}}}},
                       .glows = true};
    view->trails = {trail};

    const auto sparks = follower.Child("sparks").Add<engine::ParticleSystem>();
    // One order above the trail, so that the two don't compete for the same place.
    sparks->sortingOrder = BoardOrder::Effect + 1;
    sparks->settings = {.glows = true,
                        .loops = true,
                        .rate = 18,
                        .shape = engine::EmissionShape::Circle,
                        .size = {0.12f, 0},
                        .lifetime = {0.25f, 0.5f},
                        .speed = {0.1f, 0.5f},
                        .startSize = {0.05f, 0.12f},
                        .colors = {{1, 0.95f, 0.7f, 0.8f}, {1, 1, 1, 0.8f}},
                        .sizeOverLife = engine::Curve::Linear(0, 1, 1, 0)};
    view->particles = {sparks};
    return view;
}

} // namespace

// A const at namespace scope is private to its file unless it was declared extern before, so the
// header has to be included here.
const engine::Template<PlayerInputFollower> FollowerTemplate{"finger_follower", Follower};

} // namespace ZVMatch3
