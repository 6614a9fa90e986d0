/*
 * Draws a room's things over its characters just where they stand before them, by numbers in the
 * stencil. Each thing gets a twin made of sprites and, if its model has a collision, a copied body
 * with a number. Bodies write their numbers where there is a character, from far to near, and the
 * sprites are then drawn where their own number has stayed. The longer Init must come first, since
 * it makes the camera that PlacePicture, WorldToScreenPoint and LateUpdate use.
 */
#include "rooms/characters/room_character_scene.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/log.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

namespace {

// It takes the place of its original, in another space.
Ref<engine::SceneObject> CopyInto(engine::SceneObject* space, const engine::SceneObject& original) {
    const Ref<engine::SceneObject> copy = engine::Copy(original, space);
    // Set again, as the new parent may stand elsewhere than the old one.
    copy->SetPosition(original.Position());
    copy->SetRotation(original.Rotation());
    return copy;
}

} // namespace

RoomCharacterScene::RoomCharacterScene() {
    geoMaterial = std::make_shared<engine::Material>("StencilOnly");
    // Only bit 64 is compared, and only the six lower bits are written. For number 3 the reference
    // is 67: it passes where 64 is set, and the stencil there becomes 64 + 3 = 67, which is what
    // the thing's sprites ask for.
    geoMaterial->SetInt("_StencilComp", int(engine::Compare::Equal));
    geoMaterial->SetInt("_StencilReadMask", CharacterBit);
    geoMaterial->SetInt("_StencilWriteMask", CharacterBit - 1);
    geoSortingLayer.sortingOrder = -30000;
    // Sprites are drawn whatever their depth: the stencil's numbers tell where. Until its thing has a body,
    // one asks for a number that nothing writes, and so hides nobody.
    spriteMaterial = std::make_shared<engine::Material>();
    spriteMaterial->state.depthTest = false;
    // 2 * 64 - 1 = 127 stands for number 63, which leaves 1 to 62 for the things.
    spriteMaterial->SetInt("_Stencil", 2 * CharacterBit - 1);
    spriteMaterial->SetInt("_StencilComp", int(engine::Compare::Equal));
}

void RoomCharacterScene::InitGameObjects() {
    if (!rootTransform) rootTransform = &object->NewChild("Root");
    if (!offset) offset = &rootTransform->NewChild("Offset");
    if (!spaceRoot) spaceRoot = &object->NewChild("SpaceRoot");
}

void RoomCharacterScene::Init(const DecoratingScene3DSetup& scene3dSetup, DecoratingScene& decoratingScene,
                              engine::RenderTexturePtr renderTexture) {
    InitGameObjects();
    scene = &decoratingScene;
    worldCamera = CopyInto(spaceRoot.Get(), *scene3dSetup.FindMainCamera()->object)->Get<engine::Camera>();
    // The target comes before Init(), where PlacePicture reads the camera's aspect and target
    // size.
    worldCamera->target = std::move(renderTexture);
    worldCamera->layers = Layers();
    worldCamera->order = -100; // the room shows what it has drawn
    Init();

    int stencilIndex = 1;
    for (const Ref<CharacterVisualObjectBehaviour>& twin : visualObjectBehaviours) {
        const auto* model = scene3dSetup.GetForName(twin->object->name);
        if (!model || !model->rootTransform || !model->collisionRoot) continue;
        CreateSceneItem(*twin, *model);
        twin->sceneItem->stencilIndex = stencilIndex++;
        twin->Hide();
    }
    SortSceneItems();
    // Comes last, so that the copies and twins made above are on the layer too.
    object->SetLayerOfAll(layer);
}

void RoomCharacterScene::CreateSceneItem(CharacterVisualObjectBehaviour& twin,
                                         const DecoratingScene3DSetup::VisualObject& model) {
    twin.sceneItem = CopyInto(spaceRoot.Get(), *model.rootTransform)->Add<CharacterVisualObjectSceneItem>();
    twin.sceneItem->Init(model, geoMaterial, geoSortingLayer);
}

// Where one thing stands before another, its number is the one that stays.
void RoomCharacterScene::SortSceneItems() {
    std::vector<Ref<CharacterVisualObjectSceneItem>> items;
    for (const auto& twin : visualObjectBehaviours)
        if (twin->sceneItem) items.push_back(twin->sceneItem);
    const Vec3 eye = worldCamera->object->Position();
    // Farthest first: distances of 12, 5 and 8 get the orders -30000, -29998 and -29999, so the
    // nearest writes last.
    std::ranges::stable_sort(items, std::greater<>(),
                             [&](const auto& item) { return glm::distance(eye, item->lookAtPosition); });
    for (int i = 0; i < int(items.size()); i++)
        for (const auto& mesh : items[i]->meshes) mesh->sortingOrder = geoSortingLayer.sortingOrder + i;
}

void RoomCharacterScene::Init() {
    InitGameObjects();
    // Root is the picture's middle, so the offset lies at its upper left corner: (-1000, 500) for
    // 2000 by 1000.
    offset->SetLocalPosition({-float(scene->Config().width) / 2, float(scene->Config().height) / 2, 0});
    DestroyAll();
    for (const Ref<VisualObjectBehaviour>& thing : scene->visualObjectBehaviours)
        CreateVisualObjectBehaviour(*thing);
    PlacePicture();
}

// It fills the view at its distance.
void RoomCharacterScene::PlacePicture() {
    const float width = float(scene->Config().width), height = float(scene->Config().height);
    const engine::SceneObject& eye = *worldCamera->object;
    const float tangent = std::tan(glm::radians(worldCamera->fieldOfView) / 2);
    // At a distance of 20 and a field of view of 90 degrees the view is 40 high, and 80 wide if
    // the aspect is 2.
    const float viewHeight = 2 * distanceFromCamera * tangent, aspect = worldCamera->Aspect();
    const float viewWidth = aspect * viewHeight;
    const float targetHeight = worldCamera->TargetSize().y;
    engine::LogInfo("IMAGE WIDTH {} resWidth {} imageHeight {} resolutionHeight {}", aspect * targetHeight,
                    width, targetHeight, height);
    // The greater ratio covers the view in both directions. The last factor is 1 if the texture is
    // as wide as the picture: 2000 by 1000 pixels in a view of 80 by 40 get 0.04.
    const float scale = std::max(viewHeight / height, viewWidth / width) * width / (aspect * targetHeight);
    rootTransform->SetRotation(eye.Rotation());
    // The lens shift is a share of the view's size: 0.1 moves the picture 8 to the right if the
    // view is 80 wide.
    rootTransform->SetPosition(eye.Position() + eye.Forward() * distanceFromCamera +
                               eye.Right() * viewWidth * worldCamera->lensShift.x +
                               eye.Up() * viewHeight * worldCamera->lensShift.y);
    rootTransform->SetLocalScale({scale, scale, 1});
}

void RoomCharacterScene::DestroyAll() {
    if (!offset) return;
    for (engine::SceneObject* child : std::vector(offset->Children())) engine::Destroy(child);
    visualObjectBehaviours.clear();
}

void RoomCharacterScene::CreateVisualObjectBehaviour(VisualObjectBehaviour& thing) {
    engine::SceneObject& made = offset->NewChild(thing.object->name);
    made.layer = offset->layer;
    const auto twin = made.Add<CharacterVisualObjectBehaviour>();
    twin->Init(thing, spriteMaterial);
    // Twins made anew take over this link from the destroyed ones.
    thing.characterBehaviour = twin;
    visualObjectBehaviours.push_back(twin);
}

Ref<CharacterVisualObjectBehaviour>
RoomCharacterScene::GetVisualObjectBehaviourByName(const std::string& name) const {
    for (const Ref<CharacterVisualObjectBehaviour>& twin : visualObjectBehaviours)
        if (twin->object->name == name) return twin;
    return {};
}

std::optional<Vec3> RoomCharacterScene::PlaceOfObject(const std::string& name) const {
    const Ref<CharacterVisualObjectBehaviour> thing = GetVisualObjectBehaviourByName(name);
    return thing && thing->IsLookAtPositionDefined() ? std::optional(thing->LookAtPosition()) : std::nullopt;
}

Vec3 RoomCharacterScene::WorldToScreenPoint(Vec3 point) const { return worldCamera->WorldToScreen(point); }

void RoomCharacterScene::LateUpdate() {
    // False for an empty list, and an empty reference counts as nobody.
    const bool isShown =
        std::ranges::any_of(people, [](const auto& each) { return each && each->IsActive(); });
    worldCamera->SetEnabled(isShown);
    if (picture) picture->SetEnabled(isShown);
}

} // namespace ZVMatch3
