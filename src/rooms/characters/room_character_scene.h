#pragma once

#include "rooms/characters/character_visual_object_behaviour.h"
#include "rooms/model/decorating_scene.h"

namespace ZVMatch3 {

// Where the characters of a room stand: a space of its own, seen by a camera as the room's picture shows it,
// and drawn into a texture as large as the picture, which lies over it. Things are drawn in it a second time
// where they stand before a character, and only there: glass and soft edges would show if they lay double.
//
//     characters            RoomCharacterScene
//       Root                the picture, upright before the camera
//         Offset            its pixels
//           sofa            CharacterVisualObjectBehaviour, one for each thing
//       SpaceRoot           the space: the camera, and the bodies of the things
//       ...                 whoever is in it
class RoomCharacterScene : public engine::Component, public RoomCharacterLayer {
public:
    // The stencil bit of wherever there is a character or its shadow; the lower ones hold a thing's number.
    static constexpr int CharacterBit = 64;

    float distanceFromCamera = 20;         // of the picture
    engine::MaterialPtr geoMaterial;       // of the things' bodies
    SpriteSortingSettings geoSortingLayer; // before all sprites; the nearest body comes last
    engine::MaterialPtr spriteMaterial;    // of their sprites
    int layer = 30;                        // on which all of it is

    engine::Ref<DecoratingScene> scene;
    engine::Ref<engine::Camera> worldCamera;
    std::vector<engine::Ref<CharacterVisualObjectBehaviour>> visualObjectBehaviours;

    // Nothing is drawn while none of these is active.
    std::vector<engine::Ref<engine::SceneObject>> people;
    engine::Ref<engine::MeshRenderer> picture; // shows the texture

    RoomCharacterScene();

    void Init(const DecoratingScene3DSetup& scene3dSetup, DecoratingScene& decoratingScene,
              engine::RenderTexturePtr renderTexture);
    void Init(); // the twins anew, and the picture before the camera

    engine::Ref<CharacterVisualObjectBehaviour> GetVisualObjectBehaviourByName(const std::string& name) const;
    engine::Vec3 WorldToScreenPoint(engine::Vec3 point) const override;
    uint32_t Layers() const override { return 1u << layer; }
    std::optional<engine::Vec3> PlaceOfObject(const std::string& name) const override;

    void LateUpdate() override;

private:
    void InitGameObjects();
    void PlacePicture();
    void DestroyAll();
    void CreateVisualObjectBehaviour(VisualObjectBehaviour& visualObjectBehaviour);
    void CreateSceneItem(CharacterVisualObjectBehaviour& twin,
                         const DecoratingScene3DSetup::VisualObject& model);
    void SortSceneItems();

    engine::Ref<engine::SceneObject> rootTransform, offset, spaceRoot;
};

} // namespace ZVMatch3
