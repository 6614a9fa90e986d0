/*
 * Builds one layer of a look as a pivot object with a sprite object below it, scaled so that the
 * picture gets the width its config asks for. Init stores the config and makes both objects, so it
 * must run before either reset method. ResetPositions places them through the parent's transform.
 */
#include "rooms/model/visual_sprite.h"

#include <cmath>
#include <cstdlib>

#include "engine/log.h"

namespace ZVMatch3 {

using engine::Vec3;

void VisualSprite::Init(const GraphicsSceneConfig::VisualSprite& model) {
    visualSprite = &model;
    pivotTransform = &object->NewChild("pivot");
    spriteTransform = &pivotTransform->NewChild("sprite");

    if (const engine::Sprite* picture = model.Picture()) {
        spriteRenderer = spriteTransform->Add<engine::SpriteRenderer>();
        spriteRenderer->sprite = picture;
        spriteRenderer->sortingOrder = model.depth;

        const engine::Rect bounds = picture->Bounds();
        const float aspect = bounds.width / bounds.height;
        const float expected = float(model.Width()) / float(model.Height());
        const bool isRight = std::abs(aspect - expected) <= 0.01f; // never without a size
        if (!isRight) engine::LogError("{} WRONG ASPECT RATIO {} {}", model.spriteName, aspect, expected);
        // Width alone sets the scale: 400 pixels over bounds 4 wide give 100. A wrong aspect ratio
        // thus shows in the height.
        const float scale = float(model.Width()) / bounds.width;
        spriteTransform->SetLocalScale({scale, scale, 1});
    }
    ResetPositions();
}

void VisualSprite::ResetPositions() {
    const engine::SceneObject& look = *object->Parent();
    pivotTransform->SetPosition(look.ToWorld(visualSprite->pivotPosition));
    // Comes after the pivot, which would otherwise carry this child away with it.
    spriteTransform->SetPosition(look.ToWorld(visualSprite->SpritePosition()));
}

void VisualSprite::ResetVisually() {
    pivotTransform->SetLocalScale(Vec3(1));
    pivotTransform->SetLocalPosition(visualSprite->pivotPosition);
    if (spriteRenderer) spriteRenderer->color = engine::White;
}

} // namespace ZVMatch3
