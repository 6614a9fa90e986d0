/*
 * Builds a flower of eight turned petals and a middle, and opens it by scaling them up from
 * nothing. The recipe fills in the parts and the curve, and Play then starts one tween for each
 * part. StopAll runs before a replay and at destruction, so that old tweens neither disturb new
 * ones nor outlive the flower.
 */
#include "effects/letters/flower_effect_victory.h"

#include <glm/trigonometric.hpp>

#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/tween.h"

namespace game {

using engine::Vec3;

void FlowerEffectVictory::Play() {
    // Comes before the scales are set to zero, or a tween still running would overwrite them.
    StopAll();
    center->SetLocalScale(Vec3(0));
    engine::Scale(center, 1, scaleDuration).SetEase(scaleUpCurve);
    for (size_t i = 0; i < others.size(); i++) {
        others[i]->SetLocalScale(Vec3(0));
        // The first petal has no delay and opens together with the middle. With the default times
        // the eighth starts at 0.35 s and is open at 0.85 s.
        engine::Scale(others[i], 1, scaleDuration).SetDelay(animInterval * float(i)).SetEase(scaleUpCurve);
    }
}

void FlowerEffectVictory::StopAll() {
    engine::KillTweens(center);
    for (const auto& petal : others) engine::KillTweens(petal);
}

void FlowerEffectVictory::Destroyed() { StopAll(); }

// ---- how it is made

namespace {

engine::Ref<FlowerEffectVictory> Recipe(engine::Builder& build) {
    const engine::Builder place = build.Child("victory flower");
    auto flower = place.Add<FlowerEffectVictory>();
    // The size swells to 1.15 at 60% of the time and then settles at 1.
    flower->scaleUpCurve = {{{0, 0, 0, 4}, {0.6f, 1.15f}, {1, 1}}};

    constexpr int petals = 8;
    for (int i = 0; i < petals; i++) {
        // Eight petals stand 45 degrees apart, from 0 to 315. All share the flower's origin, so
        // the turn alone spreads them.
        const float degrees = 360.0f / petals * float(i);
        const engine::Builder petal = place.Child("petal");
        petal.Object().SetLocalEuler({0, 0, degrees});
        petal.Add<engine::SpriteRenderer>()->sprite = engine::GetSprite("effects/victory_petal");
        flower->others.emplace_back(&petal.Object());
    }
    const engine::Builder middle = place.Child("middle");
    const auto picture = middle.Add<engine::SpriteRenderer>();
    picture->sprite = engine::GetSprite("effects/victory_flower_middle");
    picture->sortingOrder = 1;
    flower->center = &middle.Object();
    return flower;
}

} // namespace

const engine::Template<FlowerEffectVictory> FlowerEffectVictoryTemplate{"FlowerEffectVictory", Recipe};

} // namespace game
