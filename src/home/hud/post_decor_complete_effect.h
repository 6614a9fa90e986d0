#pragma once

#include "effects/letters/text_effect_decor_complete.h"
#include "engine/motion/particles.h"
#include "home/items/design_item_view.h"

namespace Decor {

// The show when the last thing of a room was bought: a title and confetti, then the room falls back to what
// it was before, and every thing returns in the look that the player chose, one after the other.
//
//     co_await effect->PlayCoroutine(0.25f);
class PostDecorCompleteEffect : public engine::Component {
public:
    engine::Ref<game::TextEffectDecorComplete> textEffect;
    engine::Ref<engine::ParticleSystem> confettiParticleSystem;
    engine::Template<engine::ParticleSystem> particleEffectSample; // for each sprite of the room
    engine::Ref<engine::SceneObject> brightEffect;                 // light that stays at the end
    int minEmitCount = 8, maxEmitCount = 30;
    engine::Curve particleCountEvaluator = engine::Curve::Linear();
    engine::Curve itemBrightCurve{{{0, 0, 0, 3}, {0.4f, 1, 0, 0}, {1, 0, -1, 0}}}; // there and back
    engine::Curve brightCurve = itemBrightCurve;
    float brightDuration = 0.5f;

    void Setup(const std::vector<engine::Ref<DesignItemView>>& items);
    engine::Routine PlayCoroutine(float delayTime);
    // For all things of the room; each gets a copy of its own if so wanted.
    void SetMaterial(const engine::MaterialPtr& material, bool createCopy = false) const;

private:
    void ShowTitle() const;
    void HideTitle() const;
    void FallBack() const;
    void Return(size_t item);
    void BlendIn(engine::SpriteRenderer& part, const engine::Sprite* before,
                 engine::Ref<engine::ParticleSystem> sparkles);
    void Flash() const;

    std::vector<engine::Ref<DesignItemView>> items;
    std::vector<int> cachedVariantIndices;
    std::vector<std::vector<engine::Ref<engine::ParticleSystem>>> sparkles; // by item and part
    engine::MaterialPtr brightMaterial;                                     // of the whole room
};

} // namespace Decor
