/*
 * Animates the parts of an item while looks are tried and applied. The controller hands each
 * part's renderer to one DesignItemEffect, which remembers the picture shown at that moment as the
 * one to blend from. Each play method first calls Settle, which ends running tweens and puts back
 * the material, position and scale they changed. Blend and Bounce rely on this, since they store
 * the part's present state as the one to return to. Both end in a burst of sparkles.
 */
#include "home/items/design_item_effect.h"

#include "engine/draw/pictures.h"

namespace Decor {

using engine::Clamp01;
using engine::Curve;
using engine::Ref;
using engine::Vec3;

void AimBurst(engine::ParticleSystem& particles, Ref<engine::SpriteRenderer> source, int least, int most,
              const Curve& evaluator) {
    constexpr float largest = 1500;
    const Vec3 half = source->WorldBounds().Extents();
    // The product of the half extents is a quarter of the area. A sprite of 60 by 50 gives 30 * 25
    // / 1500 = 0.5; if the curve returns 0.5 too, limits of 15 and 35 make 25 particles. The outer
    // clamp keeps a curve that overshoots within the limits.
    const float share = Clamp01(evaluator.Eval(Clamp01(half.x * half.y / largest)));
    const int count = least + int(float(most - least) * share);
    particles.settings.bursts = {{.from = count, .to = count}};
    particles.source = source;
}

engine::TexturePtr BlendSource(const engine::Sprite* before) {
    // A part without a sprite gets a texture of one pixel, so the blend material has a source in
    // that case too.
    return before ? engine::TextureOf(before) : std::make_shared<engine::Texture>(engine::Pixels(1, 1));
}

// ---- one part

void DesignItemEffect::SetTarget(Ref<engine::SpriteRenderer> renderer, DesignItemEffectType type) {
    // Has to run while targetRenderer is still the old part, or that one would keep its
    // half-played state.
    Settle();
    targetRenderer = renderer;
    effectType = type;
    sourceTexture = BlendSource(renderer->sprite);
}

void DesignItemEffect::Settle() {
    engine::KillTweens(this);
    if (!targetRenderer) return;
    engine::KillTweens(targetRenderer->object);
    // The exchange empties the optional, so each value is put back once and a second Settle
    // doesn't bring back an outdated one. The optional also tells a part that isn't blending from
    // one whose own material is null.
    if (auto own = std::exchange(sourceMaterial, {})) targetRenderer->material = *own;
    if (auto rest = std::exchange(restPosition, {})) targetRenderer->object->SetLocalPosition(*rest);
    targetRenderer->object->SetLocalScale(Vec3(1));
}

void DesignItemEffect::PlayOnChange() {
    Settle();
    if (!targetRenderer) return;
    // Measured after Settle, so a squash that was cut short doesn't distort the size.
    const Vec3 size = targetRenderer->WorldBounds().Size();
    // Average sizes from 5 to 85 are spread over 0 to 1. A part of 40 by 50 averages 45 and gives
    // 0.5; the default curve makes that 0.085, so the part starts at 1.085 of its width and 0.915
    // of its height.
    const float squash = changeScaleEvaluator.Eval(Clamp01(((size.x + size.y) / 2 - 5) / 80));
    targetRenderer->object->SetLocalScale({1 + squash, 1 - squash, 1});
    engine::Scale(targetRenderer, 1, 0.25f).SetEase(changeScaleCurve);
}

void DesignItemEffect::PlayOnApply() {
    Settle();
    if (!targetRenderer) return;
    switch (effectType) {
    case DesignItemEffectType::HorizontalBlendWithParticle: return Blend();
    case DesignItemEffectType::BounceScaleWithParticle: return Bounce();
    case DesignItemEffectType::OnlyParticle: return PlayParticle();
    }
}

void DesignItemEffect::Blend() {
    const auto blend = std::make_shared<engine::Material>("Blend");
    blend->SetTexture("_SourceTex", sourceTexture);
    sourceMaterial = std::exchange(targetRenderer->material, blend);
    // The tween belongs to this effect and not to the part, which is why Settle kills the tweens
    // of both.
    engine::Animate(-0.05f, 1, 0.5f, this, [blend](DesignItemEffect&, float progress) {
        blend->SetFloat("_Progress", progress);
    }).OnComplete(this, [](DesignItemEffect& me) {
        me.Settle();
        me.PlayParticle();
    });
}

void DesignItemEffect::Bounce() {
    constexpr float duration = 0.325f;
    // Stays set after the jump has ended, until the next Settle; whoever moves the part has to
    // call that first.
    restPosition = targetRenderer->object->LocalPosition();
    // The default curve goes from 0 to 1 and back, so the part is 2.5 higher and a quarter
    // narrower at its peak and ends where it began.
    engine::MoveLocal(targetRenderer, *restPosition + Vec3(0, 2.5f, 0), duration).SetEase(bounceScaleCurve);
    engine::Scale(targetRenderer, Vec3(0.75f, 1, 1), duration)
        .SetEase(bounceScaleCurve)
        .OnComplete(this, &DesignItemEffect::PlayParticle);
}

void DesignItemEffect::PlayParticle() {
    if (!particleSystem || !targetRenderer) return;
    AimBurst(*particleSystem, targetRenderer, minEmitCount, maxEmitCount, particleCountEvaluator);
    particleSystem->Stop();
    particleSystem->Play();
}

// ---- all parts of an item

void DesignItemEffectController::SetTarget(const std::vector<Ref<engine::SpriteRenderer>>& renderers,
                                           DesignItemEffectType effectType) {
    // Uses the old count, so parts that the new item doesn't need are settled too.
    Settle();
    // Parts beyond the number of effects don't react: of six renderers with four effects, the
    // first four do.
    playingInstanceCount = int(std::min(renderers.size(), collection.size()));
    for (size_t i = 0; i < size_t(playingInstanceCount); i++)
        collection[i]->SetTarget(renderers[i], effectType);
}

void DesignItemEffectController::All(void (DesignItemEffect::*play)()) {
    for (int i = 0; i < playingInstanceCount; i++) (*collection[i].*play)();
}

// ---- their looks

namespace {

Ref<engine::ParticleSystem> SparklesRecipe(engine::Builder& build) {
    auto sparkles = build.Child("sparkles").Add<engine::ParticleSystem>();
    sparkles->sortingLayer = engine::SortingLayerByName("Icon");
    // The burst of 20 is only a start value, which AimBurst replaces before each play. Nothing
    // plays on enable, because PlayParticle starts the system itself.
    sparkles->settings = {.picture = "effects/star",
                          .duration = 0.5f,
                          .playsOnEnable = false,
                          .bursts = {{.from = 20, .to = 20}},
                          .shape = engine::EmissionShape::Sprite,
                          .lifetime = {0.5f, 1.1f},
                          .speed = {1, 5},
                          .startSize = {1, 2.6f},
                          .startAngle = {0, 360},
                          .colors = {{1, 0.95f, 0.6f, 1}, {1, 1, 1, 1}, {1, 0.8f, 0.35f, 1}},
                          .gravity = -2,
                          .spin = {-120, 120},
                          .sizeOverLife = {{{0, 0, 0, 6}, {0.3f, 1, 0, 0}, {1, 0, -2, 0}}}};
    return sparkles;
}

Ref<DesignItemEffectController> EffectsRecipe(engine::Builder& build) {
    constexpr int mostParts = 4;
    const engine::Builder here = build.Child("item effects");
    auto controller = here.Add<DesignItemEffectController>();
    for (int i = 0; i < mostParts; i++) {
        engine::Builder one = here.Child("effect");
        const auto effect = one.Add<DesignItemEffect>();
        effect->particleSystem = ItemSparkles.Build(one);
        controller->collection.push_back(effect);
    }
    return controller;
}

} // namespace

const engine::Template<engine::ParticleSystem> ItemSparkles{"item sparkles", SparklesRecipe};
const engine::Template<DesignItemEffectController> ItemEffects{"item effects", EffectsRecipe};

} // namespace Decor
