/*
 * Turns a room's data into a scene. RoomSceneRecipe first builds a hidden 3D model with a camera
 * that stands where the painting's eye was, and lets the setup read it. With that it completes a
 * copy of the picture, hands it to the scene and adds the characters. The order matters, as each
 * step uses the result of the one before. AddRooms makes this recipe known to the engine.
 */
#include "rooms/scene/room_scene_data.h"

#include <algorithm>

#include "engine/bundle.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/lists.h"
#include "rooms/characters/decorating_scene_3d_setup.h"
#include "rooms/model/rooms_db.h"
#include "rooms/scene/painted_places.h"
#include "rooms/scene/room_people.h"

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;
using engine::Vec3;
using Node = RoomSceneData::Node;

namespace {

// Six faces, clockwise as seen from outside.
void AddBox(engine::Mesh& mesh, Vec3 from, Vec3 to) {
    // The mesh may already hold the node's own vertices, so the box's corners count from here.
    const auto first = uint32_t(mesh.vertices.size());
    // The three bits of i choose the corner: 5 is to.x, from.y, to.z. Each coordinate of "from"
    // should be the smaller one, since swapping a single axis turns the faces inside out.
    for (uint32_t i = 0; i < 8; i++)
        mesh.vertices.emplace_back(i & 1 ? to.x : from.x, i & 2 ? to.y : from.y, i & 4 ? to.z : from.z);
    for (uint32_t corner : {0, 2, 3, 0, 3, 1, 5, 7, 6, 5, 6, 4, 4, 6, 2, 4, 2, 0,
                            1, 3, 7, 1, 7, 5, 2, 6, 7, 2, 7, 3, 4, 0, 1, 4, 1, 5})
        mesh.triangles[0].push_back(first + corner);
}

void AddBody(const Builder& to, const Node& node) {
    // Equal corners mean no box. Without vertices as well, the node is just a place for its
    // children and gets no renderer.
    const bool isBox = node.from != node.to;
    if (!isBox && node.vertices.empty()) return;
    engine::Mesh& mesh = *to.Add<engine::MeshRenderer>()->mesh;
    mesh.vertices = node.vertices;
    // One corner out of range discards the node's whole list. An empty list passes, so a plain box
    // still has a list for AddBox to append to.
    const bool isWhole =
        std::ranges::all_of(node.triangles, [&](uint32_t corner) { return corner < node.vertices.size(); });
    if (isWhole)
        mesh.triangles = {node.triangles};
    else
        engine::LogError("The triangles of {} have corners that it lacks", node.name);
    if (isBox) AddBox(mesh, node.from, node.to);
}

// Goes down the tree, so a child's place and turn count from its parent.
void BuildNode(const Builder& parent, const Node& node) {
    const Builder build = parent.Child(node.name).At(node.at);
    build.Object().SetLocalEuler({0, node.turn, 0});
    AddBody(build, node);
    for (const Node& child : node.children) BuildNode(build, child);
}

// Sees the frame as the painting shows it. A painting's eye looks straight ahead and cuts its picture out of
// a larger one, as a camera does whose lens is shifted.
void BuildCamera(const Builder& model, const RoomSceneData& data) {
    const RoomSceneData::View& view = data.view;
    const float width = float(data.picture.width), height = float(data.picture.height);
    // The view says where the frame stands before the eye, but here the frame is the origin, so
    // turn and offset are reversed. With z 14, eye 4.6 and no turn the camera is at (0, 4.6, -14).
    const engine::Quaternion turn = engine::Euler(0, -view.turn, 0);
    const Builder build = model.Child("main_camera").At(turn * Vec3(-view.x, view.eye, -view.z));
    build.Object().SetLocalRotation(turn);
    const auto camera = build.Add<engine::Camera>();
    camera->orthographic = false;
    // Half the height over the focal length is the tangent of half the angle: 1140 and 2660 give
    // about 24.2 degrees.
    camera->fieldOfView = 2 * glm::degrees(std::atan(height / 2 / view.focal));
    camera->fixedAspect = width / height;
    // Shares of the picture's size, zero for an eye at its middle. A middle of 990 in 1980 gives
    // 0; a horizon of -234 in 1140, above the upper edge, gives about -0.705.
    camera->lensShift = {0.5f - view.middle / width, view.horizon / height - 0.5f};
    camera->nearest = 0.1f;
    camera->farthest = 200;
    camera->clearing = engine::Clearing::All;
    camera->background = engine::Clear;
    // As large as the picture, so screen pixels match picture pixels and CompletePicture needs no
    // scaling.
    camera->target = std::make_shared<engine::RenderTexture>(data.picture.width, data.picture.height, true);
}

// What things cost and when they are offered may stand in the list of all rooms instead.
void TakeInfos(GraphicsSceneConfig& picture, const std::string& room) {
    using Info = SceneObjectsDB::SceneObjectInfo;
    // A match replaces the thing's info as a whole, not field by field. Rooms and things that
    // aren't listed keep what their file says.
    const auto* scene =
        engine::FindIn(SceneObjectsDB::Instance().scenes, room, &SceneObjectsDB::SceneDependencies::name);
    if (!scene) return;
    for (GraphicsSceneConfig::VisualObject& thing : picture.objects)
        if (const Info* info = engine::FindIn(scene->objectInfos, thing.name, &Info::objectName))
            thing.sceneObjectInfo = *info;
}

} // namespace

Ref<DecoratingScene> RoomSceneRecipe(const Builder& build, const RoomSceneData& data) {
    const Builder room = build.Child(data.name);
    auto scene = room.Add<DecoratingScene>();
    scene->groupDefinitions = data.groups;
    scene->backgroundColor = data.backgroundColor;

    const Builder model = room.Child("model");
    model.Object().SetActive(false); // only to be read
    const auto setup = model.Add<DecoratingScene3DSetup>();
    BuildCamera(model, data);
    for (const Node& node : data.model) BuildNode(model, node);
    // Needs the camera and the nodes in place.
    setup->Init();

    // A copy, because the data is const and completing the picture changes it.
    GraphicsSceneConfig picture = data.picture;
    TakeInfos(picture, data.name);
    CompletePicture(picture, *setup);
    scene->CreateSceneBehaviours(std::move(picture));
    // Reads size and depths from the scene's config, so the picture has to be handed over first.
    BuildPeople(room, data, *scene, *setup);
    return scene;
}

void AddRooms() {
    // Before the bundles are kept, since they can hold data of this kind. It also happens when
    // there is no list of rooms.
    engine::RegisterKind<RoomSceneData>(RoomSceneRecipe);
    const auto* rooms = RoomsDB::Instance();
    if (!rooms) return;
    for (const RoomsDB::Room& room : rooms->roomsList)
        if (!room.sceneName.empty()) engine::KeepBundle(room.sceneName);
}

} // namespace ZVMatch3
