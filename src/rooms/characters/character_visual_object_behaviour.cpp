/*
 * Copies the looks and sprites of a room's thing into a second tree and shows a look there by its
 * index. Init goes down from thing to look to sprite, and SetStencilIndex later takes the same way
 * with the thing's number. That number must stand in sceneItem before a look is first shown,
 * because InitForRuntime hands it on just once.
 */
#include "rooms/characters/character_visual_object_behaviour.h"

#include "rooms/characters/room_character_scene.h"

namespace ZVMatch3 {

using engine::Ref;

void CharacterVisualSprite::Init(const VisualSprite& mirrored, const engine::MaterialPtr& material) {
    pivotTransform = &object->NewChild("pivot");
    spriteTransform = &pivotTransform->NewChild("sprite");
    if (mirrored.spriteRenderer) {
        spriteRenderer = spriteTransform->Add<engine::SpriteRenderer>();
        spriteRenderer->sprite = mirrored.spriteRenderer->sprite;
        spriteRenderer->sortingOrder = mirrored.visualSprite->depth;
        spriteRenderer->material = material;
    }
    pivotTransform->SetLocalPosition(mirrored.pivotTransform->LocalPosition());
    spriteTransform->SetLocalPosition(mirrored.spriteTransform->LocalPosition());
    spriteTransform->SetLocalScale(mirrored.spriteTransform->LocalScale());
}

void CharacterVisualSprite::SetStencilIndex(int stencilIndex) {
    // The number goes into the sprite's own material, since the one from Init is shared. Number 3
    // gives 3 | 64 = 67: drawn only where a character is and body 3 has written.
    if (spriteRenderer)
        spriteRenderer->OwnMaterial().SetInt("_Stencil", stencilIndex | RoomCharacterScene::CharacterBit);
}

void CharacterVisualObjectVariation::Init(const VisualObjectVariation& mirrored,
                                          const engine::MaterialPtr& material) {
    for (const Ref<VisualSprite>& sprite : mirrored.sprites) {
        // So an index in sprites may differ from the original's.
        if (sprite->visualSprite->isShadow) continue;
        const auto twin = object->NewChild(sprite->visualSprite->spriteName).Add<CharacterVisualSprite>();
        twin->Init(*sprite, material);
        sprites.push_back(twin);
    }
}

void CharacterVisualObjectVariation::SetStencilIndex(int stencilIndex) {
    for (const Ref<CharacterVisualSprite>& sprite : sprites) sprite->SetStencilIndex(stencilIndex);
}

void CharacterVisualObjectBehaviour::Init(VisualObjectBehaviour& visualObject,
                                          const engine::MaterialPtr& material) {
    visualObjectBeh = &visualObject;
    for (const Ref<VisualObjectVariation>& mirrored : visualObject.allVariations) {
        const auto twin = object->NewChild(mirrored->object->name).Add<CharacterVisualObjectVariation>();
        twin->Init(*mirrored, material);
        allVariations.push_back(twin);
    }
}

void CharacterVisualObjectBehaviour::ShowGlobalVariation(int index) {
    for (int i = 0; i < int(allVariations.size()); i++) allVariations[i]->SetActive(i == index);
    const bool isShown = index >= 0 && index < int(allVariations.size());
    // A hidden thing's body must not write either, or it would replace the number of a thing
    // behind it.
    if (sceneItem) sceneItem->SetActive(isShown);
    if (isShown) InitForRuntime();
}

void CharacterVisualObjectBehaviour::InitForRuntime() {
    // Without a sceneItem the flag stays off, so a look shown too early doesn't use up the one
    // chance.
    if (!sceneItem || isInitializedForRuntime) return;
    isInitializedForRuntime = true;
    sceneItem->InitForRuntime();
    for (const auto& variation : allVariations) variation->SetStencilIndex(sceneItem->stencilIndex);
}

} // namespace ZVMatch3
