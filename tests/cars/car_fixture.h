/*
 * Builds a small world of cars out of JSON and one cube mesh, and starts the game on it. The
 * constructor writes the files first and calls Begin last, so that they are in place when the game
 * starts. From there tests go through Cart, which loads the scene and prepares its model, and pick
 * pieces with Part. A test may call Begin again to see what has been kept; it then has to fetch
 * the cart anew.
 */
#pragma once

#include <filesystem>

#include "cars/model/car_scene_data.h"
#include "cars/model/cars_db.h"
#include "core/own_assets_fixture.h"
#include "engine/draw/mesh_files.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

// A run with cars of its own: "cart" is built in, "truck" and "lost" come as bundles, the last one is
// missing. The cart has a frame that is always there, two wheels in group 0, a lid with looks in group 1 that
// hides an old one, and a crate in group 2 that is sprayed. All bodies are cubes of one metre.
struct CarTest : OwnAssetsTest {
    CarTest() {
        // The car "lost" is listed here but gets no scene below, which is what makes its load
        // fail.
        Write("resources/ZVMatch3.CarsDB.json", R"({"type": "ZVMatch3.CarsDB",
            "carsList": [{"name": "cart", "sceneName": "cart"},
                         {"name": "truck", "assetBundleURLAndroid": "truck", "assetBundleURLOSX": "truck"},
                         {"name": "lost", "assetBundleURLAndroid": "lost", "assetBundleURLOSX": "lost"}],
            "blendSettings": {"blendDuration": 1},
            "explosionSettings": {"minValueWhenSwitch": 0.3, "distanceFromCenter": 2},
            "subpartInSettings": {"moveDuration": 0.5}})");
        // The wheels differ on purpose: the left one has an offset to come apart along, the right
        // one has none and shows the default direction. The second choice of paint also names a
        // sub-mesh 1, which the cube doesn't have. The box of the crate has no collider, so rays
        // pass through it.
        Write("streaming/cart/scenes/cart.json", R"({"type": "ZVMatch3.CarSceneData", "name": "cart",
            "materials": {"red": {"color": {"g": 0}}, "blue": {"color": {"r": 0}}},
            "groups": [{"name": "paint", "variations": [{}, {}]}, {"name": "sign", "variations": [{}, {}, {}]}],
            "parts": [
                {"name": "frame", "part": {"isDefault": true}},
                {"name": "old lid", "part": {"isDefault": true, "hideWhenAnyActive": ["lid"]},
                 "children": [{"name": "old"}]},
                {"name": "left wheel", "part": {"explodeGroupIndex": 1}, "children": [
                    {"name": "wheel", "at": {"x": -2}, "subpart": {"offset": {"x": -3}}}]},
                {"name": "right wheel", "part": {"explodeGroupIndex": 1}, "children": [{"name": "wheel"}]},
                {"name": "lid", "part": {"groupIndex": 1}, "children": [
                    {"name": "Lid_HANDLE", "at": {"y": 5}},
                    {"name": "cover", "mesh": "cube", "materials": ["red"], "collider": true,
                     "subpart": {"offset": {"y": 2}, "rotateSettings": {"enabled": true, "axis": {"x": 1},
                                                                        "outAngle": 90}},
                     "looks": [{"group": "paint", "choice": 0, "material": "red"},
                               {"group": "paint", "choice": 1, "material": "blue"},
                               {"group": "paint", "choice": 1, "material": "red", "subMesh": 1}],
                     "children": [{"name": "cover_nut_1", "at": {"y": 1}},
                                  {"name": "Cover_Variant_Handle"},
                                  {"name": "star_variant", "variantGroup": "sign"},
                                  {"name": "moon_variant", "variantGroup": "sign"}]}]},
                {"name": "crate", "part": {"groupIndex": 2}, "children": [
                    {"name": "box", "mesh": "cube"},
                    {"name": "spray", "at": {"z": 4}, "paint": {"size": 64, "countSize": 32},
                     "children": [{"name": "side", "mesh": "cube"}]}]},
                {"name": "Notes_IGNORE"}],
            "nut": {"name": "bolt", "mesh": "cube"},
            "view": {"cameraDistance": -10, "horizontalAngleSpeed": 0.2, "verticalAngleSpeed": 0.2,
                     "verticalAngleRange": {"max": 45}, "startHorizontalAngle": 350},
            "places": [{"name": "behind", "at": {"z": -4, "y": 3}, "lookAt": {}}]})");
        Write("streaming/truck/scenes/truck.json", R"({"type": "ZVMatch3.CarSceneData", "name": "truck"})");
        std::filesystem::create_directories(assets + "/streaming/cart/meshes");
        engine::SaveMesh(Cube(), assets + "/streaming/cart/meshes/cube.mesh");
        Begin();
    }

    // As a new start of the game.
    void Begin() {
        BeginWithOwnAssets();
        AddCars();
    }

    // Steps a load frame by frame; the answer is what became of it.
    CarsDB::LoadCarRequest Load(int index, int frames = 20) {
        // The routine and this method share the request, so what the load has written into it can
        // still be read when the routine is gone.
        auto request = std::make_shared<CarsDB::LoadCarRequest>(&CarsDB::Get().carsList[index]);
        engine::Routine load = CarsDB::Get().Load(request);
        // Ends when the routine has no more steps or the frames are used up, so a load that gets
        // stuck can't hold up the test. One that needs longer is returned unfinished.
        for (int i = 0; i < frames && load.Step(); i++) app->Frame();
        return *request;
    }

    // The cart, as the screen shows it.
    CarModel& Cart() {
        // The model belongs to the loaded scene, so the reference is good only as long as that
        // scene is; loading another car ends it.
        const Ref<CarScene> scene = Load(0).car->sceneBehaviour;
        scene->carModel->InitForRuntime();
        return *scene->carModel;
    }

    static CarModelPart& Part(const CarModel& car, const std::string& name) {
        for (const auto& part : car.parts)
            if (part->partInfo.name == name) return *part;
        // A misspelt name stops the test with that name in the message.
        throw std::out_of_range(name);
    }

private:
    // Each face has a place of its own on the picture of its paint.
    static engine::Mesh Cube() {
        // Six faces with four vertices each make 24. Neighbouring faces can't share corners,
        // because each needs its own normal and its own place on the picture.
        engine::Mesh mesh;
        for (int face = 0; face < 6; face++) {
            // Faces come in pairs for each axis: 0 and 1 are the negative and positive side of x,
            // 4 and 5 those of z.
            const int axis = face / 2, side = face % 2 ? 1 : -1;
            const auto first = uint32_t(mesh.vertices.size());
            for (int corner = 0; corner < 4; corner++) {
                const float u = corner & 1 ? 1.0f : 0.0f, v = corner & 2 ? 1.0f : 0.0f;
                Vec3 at(0), normal(0);
                at[axis] = float(side) * 0.5f;
                // The other two axes follow in a circle: for z, u runs along x and v along y.
                at[(axis + 1) % 3] = u - 0.5f;
                at[(axis + 2) % 3] = v - 0.5f;
                normal[axis] = float(side);
                mesh.vertices.push_back(at);
                mesh.normals.push_back(normal);
                // The picture is divided into three columns and two rows, with a margin of a
                // twentieth around each face. Face 4 is in column 1 and row 1, so its u runs from
                // 0.35 to 0.65 and its v from 0.525 to 0.975. The margin keeps paint on one face
                // from running into the next.
                mesh.uv.push_back(
                    {(float(face % 3) + 0.05f + u * 0.9f) / 3, (float(face / 3) + 0.05f + v * 0.9f) / 2});
            }
            // Corners are laid out alike on both sides of an axis, so one side needs the reverse
            // order for all faces to wind the same way when seen from outside. Indices count
            // through the whole mesh, hence the addition of first.
            for (const uint32_t corner : side > 0 ? std::array<uint32_t, 6>{0, 2, 1, 1, 2, 3}
                                                  : std::array<uint32_t, 6>{0, 1, 2, 1, 3, 2})
                mesh.triangles[0].push_back(first + corner);
        }
        return mesh;
    }
};

} // namespace ZVMatch3
