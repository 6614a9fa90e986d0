#pragma once

#include <map>
#include <optional>

#include "cars/model/car_scene.h"

namespace ZVMatch3 {

// A step of spraying: all bodies below its node. The part's first step is for its first piece, and so on.
// Each body needs a place of its own in the picture of the paint (uv), and hardly a side that can't be
// reached.
struct CarPaint {
    int size = 128, countSize = 64;
    FIELDS(size, countSize)
};

// A car as its author writes it: scenes/<name>.json in its bundle, its bodies, which tools/cars/ shapes,
// beside it in meshes/. What is for sale has a picture, assets/pictures/cars/<name>/<part>.png, and the car
// one for its card: tools/setup game car_pictures draws them.
//
//     { "type": "ZVMatch3.CarSceneData", "name": "dot",
//       "materials": { "red": { "shader": "Lacquer", "color": {"r": 0.8, "g": 0.2, "b": 0.2} } },
//       "parts": [
//         { "name": "bonnet", "part": { "groupIndex": 1, "confirmEachSubpart": true }, "children": [
//             { "name": "lid", "at": {"y": 0.9, "z": 0.6}, "mesh": "bonnet", "materials": ["red", "chrome"],
//               "collider": true, "subpart": { "offset": {"y": 0.8} },
//               "looks": [{ "group": "paint", "choice": 0, "material": "red" },
//                         { "group": "paint", "choice": 1, "material": "blue" }],
//               "children": [{ "name": "lid_nut_1", "at": {"x": 0.2} }] },
//             { "name": "spray", "paint": { "size": 256 }, "children": [
//                 { "name": "top", "at": {"y": 0.9, "z": 0.6}, "mesh": "bonnet", "materials": ["red"] }] } ] }],
//       "groups": [{ "name": "paint", "variations": [{ "uiSpriteColor": {"r": 0.8} }], "cameraName": "front" }],
//       "around": [{ "name": "floor", "mesh": "floor", "materials": ["wood"] }],
//       "view": { "cameraDistance": -6, "rotationCenter": {"y": 0.6}, "enableRotationCenter": true },
//       "places": [{ "name": "front", "at": {"x": 1, "y": 1.5, "z": 3}, "lookAt": {"y": 0.7, "z": 1} }] }
//
// Lengths are metres, z the way in which the car drives; angles are degrees. What a node is to the car, its
// name tells: see CarModelPart and CarModelSubpart. What has the shader "Polished" lies at height 0 and
// mirrors the car.
struct CarSceneData {
    struct MaterialData {
        std::string shader = "Lacquer";
        engine::Color color;
        std::string texture; // a picture
        std::map<std::string, float> values;
        FIELDS(shader, color, texture, values)
    };
    // The material of a piece while a choice of a group is made.
    struct Look {
        std::string group;
        int choice = 0;
        std::string material;
        int subMesh = -1; // -1: all, also of what hangs on it
        FIELDS(group, choice, material, subMesh)
    };
    struct Node {
        std::string name;
        engine::Vec3 at{0}, turn{0}, scale{1};
        std::string mesh;
        std::vector<std::string> materials; // of its sub-meshes
        bool collider = false;              // its body takes touches
        std::optional<CarPartInfo> part;
        std::optional<CarSubPartInfo> subpart;
        std::vector<Look> looks;  // of a piece
        std::string variantGroup; // of a child that is itself a look
        std::optional<CarPaint> paint;
        std::vector<Node> children;
        FIELDS(name, at, turn, scale, mesh, materials, collider, part, subpart, looks, variantGroup, paint,
               children)
    };
    struct Place {
        std::string name;
        engine::Vec3 at{0}, lookAt{0};
        float fov = 33;
        bool changeAnglesAtStart = true;
        FIELDS(name, at, lookAt, fov, changeAnglesAtStart)
    };

    std::string name; // of the car, in the list of all cars too
    bool indexAsGroup = false;
    std::map<std::string, MaterialData> materials;
    std::vector<Node> parts;
    std::vector<CarModelInfo::VariantGroup> groups;
    std::vector<Node> around; // the workshop, the nearest first
    engine::Color background{0.93f, 0.87f, 0.8f, 1};
    Node nut;   // lies along y, its head up, and turns about y; as long as it is high
    Node drill; // its tip at the origin, pointing along z
    CarCamera::Settings view;
    CarCamera::InertiaSettings inertia;
    std::vector<Place> places;

    FIELDS(name, indexAsGroup, materials, parts, groups, around, background, nut, drill, view, inertia,
           places)
};

// A car and the workshop around it are seen by their own camera alone, which draws before all others.
constexpr int CarLayer = 20, WorkshopLayer = 21, CarCameraOrder = -10;
constexpr uint32_t CarLayers = 1u << CarLayer | 1u << WorkshopLayer;

engine::Ref<CarScene> CarSceneRecipe(const engine::Builder& build, const CarSceneData& data);

// As the app starts: bundles can hold cars from now on, and the built-in ones are there.
void AddCars();

} // namespace ZVMatch3
