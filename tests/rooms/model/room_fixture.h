#pragma once

#include "core/own_assets_fixture.h"
#include "engine/json.h"
#include "rooms/model/rooms_db.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using VisualObject = GraphicsSceneConfig::VisualObject;

// A thing with a default look and looks to buy, all of one sprite.
inline VisualObject MakeThing(const std::string& name, int group, int looks = 2, int depth = 0) {
    const auto look = [&](const std::string& lookName) {
        return GraphicsSceneConfig::Variation{.name = lookName,
                                              .sprites = {{.spriteName = lookName,
                                                           .sprite = "box",
                                                           .left = 100,
                                                           .right = 300,
                                                           .top = 400,
                                                           .bottom = 500,
                                                           .pivotPosition = {200, -500, 0},
                                                           .depth = depth}}};
    };
    VisualObject thing;
    thing.name = name;
    thing.sceneObjectInfo.groupIndex = group;
    thing.iconHandlePosition = {500, -500, 0};
    thing.hasDefaultVariation = true;
    thing.defaultVariation = look("bare");
    for (int i = 0; i < looks; i++) thing.variations.push_back(look("look " + std::to_string(i)));
    return thing;
}

// A picture of 1000 x 1000 with a sofa and a lamp that are offered first, a rug after them, and a wall.
inline GraphicsSceneConfig MakeRoom() {
    return {.width = 1000,
            .height = 1000,
            .objects = {MakeThing("sofa", 1, 2, 3), MakeThing("wall", 0, 0), MakeThing("Lamp", 1, 2, 5),
                        MakeThing("rug", 2)}};
}

// A run with assets of its own: a picture twice as wide as it is high, and what the tests write.
struct RoomTest : OwnAssetsTest {
    RoomTest() {
        Write("pictures/box.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"/>)");
        Write("resources/SceneObjectsDB.json", R"({"type": "ZVMatch3.SceneObjectsDB", "maxMargins": {
            "totalWidth": 1000, "leftMargin": 100, "rightMargin": 100,
            "totalHeight": 1000, "bottomMargin": 50, "topMargin": 50}})");
        Begin();
    }

    // As a new start of the game.
    void Begin() {
        BeginWithOwnAssets();
        camera = Root().NewChild("camera").Add<engine::Camera>();
        camera->fixedAspect = 2; // it sees 20 x 10
        camera->object->SetPosition({0, 0, -10});
    }
    engine::SceneObject& Root() { return *app->scenes.Active().root; }

    Ref<DecoratingScene> OpenRoom(GraphicsSceneConfig config = MakeRoom()) {
        auto room = Root().NewChild("kitchen").Add<DecoratingScene>();
        room->CreateSceneBehaviours(std::move(config));
        room->groupDefinitions = {{.groupIndex = 1, .title = "first"}, {.groupIndex = 2, .title = "second"}};
        room->Init(*camera, 30, {});
        return room;
    }
    Ref<engine::Camera> camera;
};

} // namespace ZVMatch3
