#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "rooms/characters/decorating_scene_3d_setup.h"

namespace ZVMatch3 {

// The bodies of a thing among the characters. They aren't seen, but write the thing's number where they
// stand before a character.
class CharacterVisualObjectSceneItem : public engine::Component {
public:
    std::vector<engine::Ref<engine::MeshRenderer>> meshes;
    engine::Vec3 lookAtPosition{0}; // where characters look when they look at the thing
    bool isLookAtPositionDefined = false;
    int stencilIndex = 0;

    // On a copy of the thing's model, of which nothing but the bodies stays.
    void Init(const DecoratingScene3DSetup::VisualObject& visualObject, engine::MaterialPtr material,
              const SpriteSortingSettings& sorting);
    void InitForRuntime();
    void SetActive(bool active) { object->SetActive(active); }

private:
    void InitWithTransform(engine::SceneObject& root, const std::string& nameToSearchFor);

    void FillMeshes(const engine::SceneObject& root) {
        meshes = root.AllInChildren<engine::MeshRenderer>(true);
    }
};

} // namespace ZVMatch3
