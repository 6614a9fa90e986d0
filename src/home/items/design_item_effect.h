#pragma once

#include "engine/motion/particles.h"
#include "engine/motion/tween.h"
#include "engine/template.h"
#include "home/items/design_item_view.h"

namespace Decor {

// The next burst comes out of the shape of `source`; larger sprites throw off more particles. `evaluator`
// says how far a size goes from `least` to `most`.
void AimBurst(engine::ParticleSystem& particles, engine::Ref<engine::SpriteRenderer> source, int least,
              int most, const engine::Curve& evaluator);

// What a part blends out of: the picture before, or nothing.
engine::TexturePtr BlendSource(const engine::Sprite* before);

// Lets one part of an item react: it is squashed when a look is tried, and when one is applied it blends from
// the old picture into the new one, jumps, or sparkles. What begins ends the one before, so the part never
// stays askew or half blended.
class DesignItemEffect : public engine::Component {
public:
    engine::Ref<engine::ParticleSystem> particleSystem;
    int minEmitCount = 15, maxEmitCount = 35;
    engine::Curve particleCountEvaluator = engine::Curve::Linear();
    engine::Curve bounceScaleCurve{{{0, 0, 0, 4}, {0.45f, 1, 0, 0}, {1, 0, -4, 0}}}; // there and back
    // How a squashed part springs back into shape.
    engine::Curve changeScaleCurve{{{0, 0, 0, 6}, {0.4f, 1.5f, 0, 0}, {0.72f, 0.8f, 0, 0}, {1, 1, 0, 0}}};
    // By size: large things are squashed less.
    engine::Curve changeScaleEvaluator = engine::Curve::Linear(0, 0.12f, 1, 0.05f);

    // The picture that it shows now is the old one.
    void SetTarget(engine::Ref<engine::SpriteRenderer> renderer, DesignItemEffectType type);
    void PlayOnChange();
    void PlayOnApply();
    void Settle(); // as if nothing had played

private:
    void Blend();
    void Bounce();
    void PlayParticle();

    engine::Ref<engine::SpriteRenderer> targetRenderer;
    engine::TexturePtr sourceTexture;
    std::optional<engine::MaterialPtr> sourceMaterial; // the part's own, while it blends
    std::optional<engine::Vec3> restPosition;          // while it jumps
    DesignItemEffectType effectType = DesignItemEffectType::OnlyParticle;
};

// One effect for each part that the picker's item may have.
class DesignItemEffectController : public engine::Component {
public:
    std::vector<engine::Ref<DesignItemEffect>> collection;
    int playingInstanceCount = 0; // how many of them have a part

    void SetTarget(const std::vector<engine::Ref<engine::SpriteRenderer>>& renderers,
                   DesignItemEffectType effectType);
    void PlayOnChange() { All(&DesignItemEffect::PlayOnChange); }
    void PlayOnApply() { All(&DesignItemEffect::PlayOnApply); }
    void Settle() { All(&DesignItemEffect::Settle); }

private:
    void All(void (DesignItemEffect::*play)());
};

// Sparkles in the shape of a sprite.
extern const engine::Template<engine::ParticleSystem> ItemSparkles;
extern const engine::Template<DesignItemEffectController> ItemEffects;

} // namespace Decor
