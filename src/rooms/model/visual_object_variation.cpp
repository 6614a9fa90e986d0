/*
 * Holds the sprites of one look, at rest or growing into place. The animation is a routine that
 * Update steps; replacing or clearing it drops it wherever it stands, so the sprites are reset
 * before they are shown or animated again. SetActive ends an animation, and ScaleAnimation doesn't
 * switch the object on, so a look is made active first and animated after.
 */
#include "rooms/model/visual_object_variation.h"

#include "core/basics/frame_time.h"
#include "engine/draw/pictures.h"
#include "engine/texts.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/visual_object_behaviour.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

void VisualObjectVariation::Init(VisualObjectBehaviour& behaviour,
                                 const GraphicsSceneConfig::Variation& model) {
    visualObjectBehaviour = &behaviour;
    // Kept by pointer, so the model must outlive this look.
    variation = &model;
    for (const GraphicsSceneConfig::VisualSprite& each : model.sprites) {
        const auto sprite = object->NewChild(each.spriteName).Add<VisualSprite>();
        sprite->Init(each);
        sprites.push_back(sprite);
    }
}

const engine::Sprite* VisualObjectVariation::ThumbnailSprite() const {
    if (!variation->thumbnailSprite.empty()) return engine::GetSprite(variation->thumbnailSprite);
    // An empty prefix fits the first sprite, which also stands in if none fits.
    const std::string prefix =
        engine::Lower(visualObjectBehaviour->visualObject->sceneObjectInfo.thumbnailNamePrefix);
    const engine::Sprite* first = nullptr;
    for (const Ref<VisualSprite>& sprite : sprites) {
        if (sprite->visualSprite->isShadow || !sprite->spriteRenderer) continue;
        const engine::Sprite* picture = sprite->spriteRenderer->sprite;
        // Both sides are in lower case, so a sprite named Sofa_1 fits the prefix SOFA.
        if (engine::Lower(sprite->visualSprite->spriteName).starts_with(prefix)) return picture;
        if (!first) first = picture;
    }
    return first;
}

void VisualObjectVariation::SetActive(bool active) {
    // When hiding, the sprites may stay as the animation left them; the next showing resets them.
    animationEnum = {};
    if (active)
        for (const Ref<VisualSprite>& sprite : sprites) sprite->ResetVisually();
    object->SetActive(active);
}

void VisualObjectVariation::ScaleAnimation(float delay, bool hide) {
    for (const Ref<VisualSprite>& sprite : sprites) sprite->ResetVisually();
    animationEnum = DoScaleAnimation(delay, hide);
}

engine::Routine VisualObjectVariation::DoScaleAnimation(float delay, bool hide) {
    // Shadows are left out, so they neither fade nor grow.
    std::vector<Ref<VisualSprite>> moving;
    for (const Ref<VisualSprite>& sprite : sprites)
        if (!sprite->visualSprite->isShadow) moving.push_back(sprite);
    const auto setAlpha = [&moving](float alpha) {
        for (const Ref<VisualSprite>& sprite : moving)
            if (sprite->spriteRenderer) sprite->spriteRenderer->color.a = alpha;
    };

    // Without a config these defaults are used.
    DecoratingSceneConfig::ScaleAnimationSettings settings;
    if (auto* config = DecoratingSceneConfig::Instance())
        settings = config->GetScaleAnimationSettingsOrDefault(
            visualObjectBehaviour->visualObject->AnimationSettingsName());

    float late = 0; // by a part of a frame
    if (delay > 0) {
        // During the delay the sprites stand at rest and not at their starting scale, so it is
        // alpha that hides them. Without a delay, hide has no effect.
        if (hide) setAlpha(0.1f);
        float waited = 0;
        for (; waited < delay; waited += FrameTime()) co_await engine::NextFrame{};
        // A delay of 0.5 with frames of 0.2 ends at 0.6, and the 0.1 too much is passed on to
        // During.
        late = waited - delay;
        setAlpha(1);
    }
    co_await During(settings.duration, late, [&](float t) {
        const float grown = settings.scaleCurve.Eval(t), moved = settings.localPositionCurve.Eval(t);
        for (const Ref<VisualSprite>& sprite : moving) {
            // Unclamped, so that a curve may overshoot: at 1.1, a scale that grows from 0 to 1
            // reaches 1.1. The offset shrinks to nothing as its own curve reaches 1, which leaves
            // the pivot at its position in the model.
            sprite->pivotTransform->SetLocalScale(engine::LerpUnclamped(settings.scaleFrom, Vec3(1), grown));
            sprite->pivotTransform->SetLocalPosition(settings.localPositionFrom * (1 - moved) +
                                                     sprite->visualSprite->pivotPosition);
        }
    });
}

} // namespace ZVMatch3
