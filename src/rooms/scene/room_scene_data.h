#pragma once

#include "engine/template.h"
#include "rooms/model/decorating_scene.h"

namespace ZVMatch3 {

// A room as its author writes it: scenes/<name>.json in its bundle. The pictures stand beside it in
// pictures/; those that were cut out of a painting know their place and order, so that a sprite needs no more
// than its name:
//
//     { "type": "ZVMatch3.RoomSceneData", "name": "parlour",
//       "picture": { "width": 1980, "height": 1140, "objects": [
//         { "name": "backdrop", "defaultVariation": { "sprites": [{ "sprite": "parlour_walls" }] } },
//         { "name": "sofa",
//           "defaultVariation": { "sprites": [{ "sprite": "sofa_default" }] },
//           "variations": [{ "name": "red", "sprites": [{ "sprite": "sofa_0" }] },
//                          { "name": "blue", "sprites": [{ "sprite": "sofa_1" }] }],
//           "sceneObjectInfo": { "displayName": "parlour_sofa", "groupIndex": 0, "price": { "cost": 3 } } } ] },
//       "groups": [{ "groupIndex": 0, "title": "parlour_group_0" }],
//       "view": { "focal": 2660, "eye": 4.6, "horizon": -234, "middle": 990, "z": 14 },
//       "model": [{ "name": "sofa", "children": [
//           { "name": "sofa_collision", "children": [
//               { "name": "seat", "from": {"x": -1, "z": -2}, "to": {"x": 1, "y": 0.5, "z": -1} } ] } ] }],
//       "characters": [{ "name": "Rosa", "figure": "baker", "at": {"x": 2, "z": -1.5}, "turn": -120 }],
//       "markers": [{ "name": "door", "at": {"x": 3, "y": 1.5} }] }
//
// Lengths are metres from the frame in which the painting's things stand, z away from the eye: what is near
// has a negative one. Where a thing's file has no hit triangles, outline or place for its buy button, they
// come from the model: from its bodies, its dashboxes, and its pivot "icon". decorating_scene_3d_setup.h says
// how it is named.
struct RoomSceneData {
    // The eye of the painting and the frame, with the numbers that they have in its scripts.
    struct View {
        float focal = 2660;            // pixels of a metre that is one metre away
        float eye = 4.6f;              // its height
        float horizon = 0, middle = 0; // pixels of the picture, from its upper left
        float x = 0, z = 14, turn = 0; // where the frame stands before it
        FIELDS(focal, eye, horizon, middle, x, z, turn)
    };
    // A part of the model. It has a body if it is a box between two corners, or has triangles of its own.
    struct Node {
        std::string name;
        engine::Vec3 at{0};
        float turn = 0; // degrees
        engine::Vec3 from{0}, to{0};
        std::vector<engine::Vec3> vertices;
        std::vector<uint32_t> triangles; // clockwise, as seen from outside; an outline has none
        std::vector<Node> children;
        FIELDS(name, at, turn, from, to, vertices, triangles, children)
    };
    struct Character {
        std::string name;   // as sequences call it
        std::string figure; // who it is: people/<figure>_standing_glad and so on
        engine::Vec3 at{0};
        float turn = 120;     // where it looks: 90 to the right, 180 out of the picture
        float height = 1.75f; // metres
        FIELDS(name, figure, at, turn, height)
    };
    // What characters can look at, or be sent to.
    struct Marker {
        std::string name;
        engine::Vec3 at{0};
        FIELDS(name, at)
    };

    std::string name;
    engine::Color backgroundColor = engine::Black;
    GraphicsSceneConfig picture;
    std::vector<DecoratingScene::GroupDefinition> groups;
    View view;
    std::vector<Node> model;
    std::vector<Character> characters; // none: nobody ever comes
    std::vector<Marker> markers;

    FIELDS(name, backgroundColor, picture, groups, view, model, characters, markers)
};

engine::Ref<DecoratingScene> RoomSceneRecipe(const engine::Builder& build, const RoomSceneData& data);

// As the app starts: bundles can hold rooms from now on, and the built-in ones are there. Those are bundles
// too, named after their scene, which stay loaded.
void AddRooms();

} // namespace ZVMatch3
