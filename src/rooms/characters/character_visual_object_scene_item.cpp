/*
 * Reduces a copied model to its collision bodies and finds the point to look at. Init prunes the
 * copy and gives the meshes that stay a common material; InitForRuntime later replaces it with one
 * that carries stencilIndex, which must be set in between.
 */
#include "rooms/characters/character_visual_object_scene_item.h"

#include "engine/texts.h"
#include "rooms/characters/room_character_scene.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

void CharacterVisualObjectSceneItem::Init(const DecoratingScene3DSetup::VisualObject& visualObject,
                                          engine::MaterialPtr material,
                                          const SpriteSortingSettings& sorting) {
    meshes.clear();
    InitWithTransform(*object, visualObject.collisionRoot->name);
    isLookAtPositionDefined = !meshes.empty();
    lookAtPosition = Vec3(0);
    for (const Ref<engine::MeshRenderer>& mesh : meshes) {
        mesh->material = material;
        mesh->sortingLayer = sorting.sortingLayerId;
        mesh->sortingOrder = sorting.sortingOrder;
        // The mean of the bodies' middles: two at x = 1 and x = 3 give 1 / 2 + 3 / 2 = 2.
        lookAtPosition += mesh->WorldBounds().Center() / float(meshes.size());
    }
}

void CharacterVisualObjectSceneItem::InitWithTransform(engine::SceneObject& root, const std::string& name) {
    if (root.name == name) return FillMeshes(root);
    if (&root != object && !engine::Lower(root.name).starts_with("data")) return engine::Destroy(&root);
    // Goes through a copy of the list, since a child may be destroyed on the way.
    for (engine::SceneObject* child : std::vector(root.Children())) InitWithTransform(*child, name);
}

void CharacterVisualObjectSceneItem::InitForRuntime() {
    if (meshes.empty()) return;
    meshes.front()->OwnMaterial().SetInt("_Stencil", stencilIndex | RoomCharacterScene::CharacterBit);
    for (const Ref<engine::MeshRenderer>& mesh : meshes) mesh->material = meshes.front()->material;
}

} // namespace ZVMatch3
