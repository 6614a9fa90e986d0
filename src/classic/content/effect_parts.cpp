/*
 * Supplies the building parts of effects: pooled components that restart their tweens in
 * HandedOut, and functions that attach particles, beams or a trail to an object under
 * construction. The Add functions run once, when an object is built; HandedOut runs at each reuse
 * and must therefore undo whatever the last use left behind. Sweep works on the children that
 * AddBeam makes, so the two belong on the same object.
 */
#include "classic/content/effect_parts.h"

#include "classic/content/look.h"
#include "core/basics/frame_time.h"
#include "engine/motion/particles.h"
#include "engine/motion/trail.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Color;
using engine::Vec3;

// Stops old tweens before setting values: a delayed fade from the last use could otherwise hide
// the object in its new one. Alpha is put back to 1 because a finished fade leaves it at 0.
void PopIn::HandedOut() {
    for (auto& look : object->AllInChildren<engine::SpriteRenderer>(true)) {
        engine::KillTweens(look);
        look->color.a = 1;
        if (fadeAfter > 0) engine::Fade(look, 0, 0.25f).SetDelay(fadeAfter);
    }
    // Scales the children and not the object itself, whose own scale stays free for whoever places
    // it. Whatever should pop has to be on a child.
    for (engine::SceneObject* part : object->Children()) {
        engine::KillTweens(*part);
        part->SetLocalScale(Vec3(0));
        engine::Scale(part, 1, duration).SetEase(engine::Ease::OutBack);
    }
}

void Sweep::HandedOut() {
    for (engine::SceneObject* beam : object->Children()) {
        const auto look = beam->Get<engine::SpriteRenderer>();
        // Children without a sprite, such as the one AddBurst makes, are passed over.
        if (!look) continue;
        engine::KillTweens(look);
        engine::KillTweens(*beam);
        look->color.a = 1;
        beam->SetLocalScale({0.05f, 1, 1});
        // Growing and fading overlap: with 0.45 s the beam reaches full length at 0.27 s, while
        // the fade runs from 0.225 s to 0.45 s.
        engine::Scale(beam, {1, 1, 1}, duration * 0.6f).SetEase(engine::Ease::OutCubic);
        engine::Fade(look, 0, duration * 0.5f).SetDelay(duration * 0.5f);
    }
}

// Adds to the present angle, so it goes on from wherever the object was left; frame time keeps the
// speed the same at any frame rate.
void Spin::Update() { object->SetLocalEuler({0, 0, object->LocalEuler().z + speed * game::FrameTime()}); }

// Throws all shards at one moment, `after`. The duration reaches 0.2 s past it so that a delayed
// burst still falls within the run. Speeds spread from 40 percent to the full value: 190 gives 76
// to 190.
void AddBurst(const engine::Builder& at, const BurstSettings& s) {
    const auto burst = at.Child("burst").Add<engine::ParticleSystem>();
    burst->sortingOrder = EffectOrder;
    burst->settings = {.picture = s.picture,
                       .duration = s.after + 0.2f,
                       .bursts = {{s.after, s.count, s.count}},
                       .shape = engine::EmissionShape::Circle,
                       .size = {s.radius, s.radius},
                       .lifetime = {s.lifetime * 0.7f, s.lifetime},
                       .speed = {s.speed * 0.4f, s.speed},
                       .startSize = {s.size * 0.6f, s.size},
                       .startAngle = {0, 360},
                       .colors = {s.color, engine::Lerp(s.color, engine::White, 0.45f)},
                       .gravity = s.gravity,
                       .spin = {-300, 300},
                       .sizeOverLife = {{{0, 1}, {0.6f, 0.9f}, {1, 0}}}};
}

// The ring is a single particle that stands still and grows from a fifth of `size` to all of it in
// 0.4 s, so 84 begins at 16.8. It lies one order below the shards of AddBurst.
void AddRing(const engine::Builder& at, Color color, float size, float after) {
    const auto ring = at.Child("ring").Add<engine::ParticleSystem>();
    ring->sortingOrder = EffectOrder - 1;
    ring->settings = {.picture = "effects/ring",
                      .duration = after + 0.1f,
                      .bursts = {{after, 1, 1}},
                      .lifetime = 0.4f,
                      .speed = 0,
                      .startSize = size,
                      .colors = {color},
                      .sizeOverLife = {{{0, 0.2f}, {1, 1}}},
                      .colorOverLife = {{{0, engine::White}, {1, engine::White.WithAlpha(0)}}}};
}

void AddBeam(const engine::Builder& at, Color color, float width, float angle) {
    const auto place = at.Child("beam");
    // The turn is on the beam's own child, so several beams at different angles can share one
    // parent, and Sweep's scaling in x runs along each beam.
    place.Object().SetLocalEuler({0, 0, angle});
    const auto beam = place.Add<engine::SpriteRenderer>();
    beam->sprite = engine::GetSprite("effects/bolt_soft");
    beam->mode = engine::SpriteRenderer::Mode::Sliced;
    // The length is 1240 whatever the angle; Sweep starts it at a twentieth of that, 62.
    beam->size = {2 * 620, width};
    beam->color = color;
    beam->sortingOrder = HudOrder - 1; // it ends behind the panels
}

void AddTrail(const engine::Builder& at, Color color) {
    // Sits on the object itself and not on a child, as it has to follow that object's movement.
    const auto trail = at.Add<engine::TrailRenderer>();
    trail->settings.width = 26;
    trail->settings.lifetime = 0.25f;
    trail->settings.step = 4;
    trail->settings.color = {{{0, color.WithAlpha(0.8f)}, {1, color.WithAlpha(0)}}};
    trail->sortingOrder = EffectOrder + 5;
}

} // namespace classic
