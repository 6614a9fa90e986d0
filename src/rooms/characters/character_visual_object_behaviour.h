#pragma once

#include "rooms/characters/character_visual_object_scene_item.h"
#include "rooms/model/visual_object_behaviour.h"

// The things of a room's picture once more, among its characters: what stands before a character is drawn
// over it.
namespace ZVMatch3 {

class RoomCharacterScene;

// A sprite of a look.
class CharacterVisualSprite : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer; // none without a picture
    engine::Ref<engine::SceneObject> pivotTransform, spriteTransform;

    void Init(const VisualSprite& visualSprite, const engine::MaterialPtr& material);
    void SetStencilIndex(int stencilIndex); // it is shown where its thing has written this number
};

// A look.
class CharacterVisualObjectVariation : public engine::Component {
public:
    std::vector<engine::Ref<CharacterVisualSprite>> sprites; // shadows have no twin

    void Init(const VisualObjectVariation& variation, const engine::MaterialPtr& material);
    void SetStencilIndex(int stencilIndex);
    void SetActive(bool active) { object->SetActive(active); }
};

// A thing.
class CharacterVisualObjectBehaviour : public engine::Component, public VisualObjectTwin {
public:
    engine::Ref<VisualObjectBehaviour> visualObjectBeh;                     // whose twin it is
    std::vector<engine::Ref<CharacterVisualObjectVariation>> allVariations; // in its order
    engine::Ref<CharacterVisualObjectSceneItem> sceneItem; // none: it stands behind every character

    void Init(VisualObjectBehaviour& visualObject, const engine::MaterialPtr& material);
    void ShowGlobalVariation(int index) override;
    void Hide() { ShowGlobalVariation(-1); }

    engine::Vec3 LookAtPosition() const { return sceneItem ? sceneItem->lookAtPosition : engine::Vec3(0); }
    bool IsLookAtPositionDefined() const { return sceneItem && sceneItem->isLookAtPositionDefined; }

private:
    void InitForRuntime();

    bool isInitializedForRuntime = false;
};

} // namespace ZVMatch3
