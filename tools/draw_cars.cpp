// Draws assets/pictures/cars/<car>/ anew from the bodies of all cars: the car on its card, and each part that
// is for sale. tools/setup game car_pictures builds and runs it.

#include <algorithm>
#include <filesystem>
#include <map>

#include "cars/model/car_scene_data.h"
#include "cars/model/cars_db.h"
#include "engine/app.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/picture_files.h"
#include "engine/draw/screen.h"
#include "engine/files.h"
#include "engine/lists.h"

using namespace engine;
using namespace ZVMatch3;

namespace {

// How a part is posed for its picture. A part without an entry in the table gets these defaults:
// all its pieces, and nothing beside it.
struct Pose {
    Vec3 from{-0.7f, 0.6f, 0.8f};        // where it is seen from
    std::vector<std::string> pieces{};   // none: all of the part
    std::vector<std::string> together{}; // with other parts, without which nobody would know it
};
// By the part's name, in any car.
const std::map<std::string, Pose> Poses = {
    {"bed", {{0.7f, 0.7f, -0.8f}}},
    {"body", {.together = {"frame", "lining"}}},
    {"bonnet", {{-0.5f, 1, 0.7f}}},
    {"boot", {{0.6f, 1, -0.8f}}},
    {"bumper", {{-0.3f, 0.4f, 1}, {"grille", "front_bumper"}}},
    {"bumpers", {{-0.3f, 0.4f, 1}, {"grille", "front_bumper"}}},
    {"cab", {.together = {"lining"}}},
    {"doors", {{1, 0.15f, 0.3f}, {"door_right"}}},
    {"dots",
     {{-0.7f, 0.3f, 0.8f},
      {},
      {"lining", "body", "wheels", "doors", "roof", "bonnet", "boot", "windows", "lamps", "bumpers"}}},
    {"ears", {.together = {"lining", "cab", "windows", "doors"}}},
    {"engine", {{0.7f, 0.6f, 0.8f}}},
    {"lamps", {{-0.3f, 0.1f, 1}, {"lamp_right"}}},
    {"load", {{0.7f, 0.6f, -0.8f}}},
    {"wheels", {{1, 0.2f, 0.4f}, {"wheel_front_right"}}},
    {"windows", {{-0.4f, 0.4f, 1}, {"windscreen"}}},
    {"wings", {{1, 0.4f, 0.4f}, {"wing_right"}}},
};

// In both directions, so each saved pixel is made from 16 drawn ones.
constexpr int Finer = 4; // each is drawn so much larger first

RenderTexturePtr Canvas(int width, int height) {
    return std::make_shared<RenderTexture>(width * Finer, height * Finer, true);
}

// The pictures of one car, and the table that says how large they are.
struct Album {
    std::string folder;
    std::string rows{};

    // `folder` must exist and end in a slash. The table is written whole after each picture, so it
    // lists just those already saved; if a picture can't be saved, the program ends before its row
    // reaches the file.
    void Add(const std::string& name, const Camera& camera) {
        const Pixels drawn = ReadPixels(*camera.target);
        const Pixels picture = Resized(drawn, drawn.width / Finer, drawn.height / Finer);
        rows += rows.empty() ? "" : ",\n";
        rows += fmt::format("  \"{}\": {{ \"size\": [{}, {}] }}", name, picture.width, picture.height);
        if (!SavePng(picture, folder + name + ".png") ||
            !ReplaceFile(folder + "painted.json", "{\n" + rows + "\n}\n"))
            std::exit(1);
    }
};

// Around all bodies, in pixels of the reference picture.
void SetLineWidth(float width) {
    // This is a copy: the new width counts only once AddShader has it.
    Shader line = *FindShader("Outline");
    line.defaults["_Width"] = Vec4(width);
    AddShader(line);
}

// What is shown fills the picture.
void Fit(Camera& camera, const SceneObject& shown, Vec3 from) {
    // Stands 8 from the origin and looks at it. That distance is the same for all parts; only the
    // angle of view and the lens shift adapt.
    camera.object->SetPosition(glm::normalize(from) * 8.0f);
    camera.object->SetRotation(LookRotation(-from));
    const Mat4 view = camera.View();
    Vec2 low(1e9f), high(-1e9f);
    for (const auto& body : shown.AllInChildren<MeshRenderer>())
        for (const Vec3& corner : body->mesh->vertices) {
            const Vec4 seen = view * Vec4(body->object->ToWorld(corner), 1);
            // Dividing by the depth gives the tangent of the angle at which a corner is seen,
            // which holds only for corners in front of the camera. At least one mesh must be
            // found, or low and high keep their starting values.
            low = glm::min(low, Vec2(seen) / seen.z);
            high = glm::max(high, Vec2(seen) / seen.z);
        }
    const Vec2 size = (high - low) * 1.18f;
    // The tighter direction decides. At an aspect of 1.5, a size of 3 by 1 needs a height of 2,
    // and the angle becomes 2 * atan(1) = 90 degrees.
    const float height = std::max(size.y, size.x / camera.Aspect());
    camera.fieldOfView = 2 * glm::degrees(std::atan(height / 2));
    // Centres the picture by shifting it; turning the camera would change the tangents just
    // measured.
    camera.lensShift = (low + high) / 2.0f / Vec2(height * camera.Aspect(), height);
}

// Switches each piece on or off, so nothing remains of an earlier call. Pieces marked as removing
// stay hidden whatever `isShown` says.
void Show(const CarModel& car, auto isShown) {
    for (const auto& part : car.parts)
        for (const auto& piece : part->subparts)
            piece->object->SetActive(!piece->subpartInfo.removing && isShown(*part, piece->object->name));
}

// Finished, as it stands in its workshop, but nearer.
void DrawCard(CarScene& scene, Album& album) {
    Show(*scene.carModel,
         [](const CarModelPart& part, auto&) { return part.partInfo.hideWhenAnyActive.empty(); });
    SetLineWidth(2);
    scene.camera->Init(nullptr);
    Camera& camera = *scene.camera->camera;
    camera.fieldOfView *= 0.75f;
    camera.object->SetPosition(camera.object->ToWorld({-0.15f, 0, 0}));
    camera.target = Canvas(780, 449);
    App::Get().Frame();
    album.Add("card", camera);
}

void DrawParts(CarScene& scene, Album& album) {
    Camera& camera = *scene.object->NewChild("camera").Add<Camera>();
    camera.orthographic = false;
    camera.background = Clear;
    camera.target = Canvas(405, 270);
    const CarModel& car = *scene.carModel;
    // The car stays on only as a direct child of the scene. The new camera is a child too and goes
    // off with the rest, so the loop below calls Render itself.
    for (SceneObject* each : scene.object->Children()) each->SetActive(each == car.object);
    SetLineWidth(16);
    for (const auto& part : car.parts) {
        if (part->partInfo.isDefault) continue;
        const auto found = Poses.find(part->partInfo.name);
        const Pose pose = found == Poses.end() ? Pose() : found->second;
        Show(car, [&](const CarModelPart& each, const std::string& piece) {
            // Other parts come whole or not at all; `pieces` picks only from the part that is for
            // sale.
            if (&each != part.Get()) return engine::Contains(pose.together, each.partInfo.name);
            return pose.pieces.empty() || engine::Contains(pose.pieces, piece);
        });
        // Has to follow Show, as it measures the pieces that are to be seen.
        Fit(camera, *car.object, pose.from);
        camera.Render();
        album.Add(part->partInfo.name, camera);
    }
}

} // namespace

int main() {
    App app;
    app.clock.fixedDeltaTime = 0.1f;
    AddCars();
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        const auto request = std::make_shared<CarsDB::LoadCarRequest>(&car);
        // Loading is spread over frames: the routine advances by one step, and while it isn't done
        // the app runs a frame.
        for (Routine load = CarsDB::Get().Load(request); load.Step();) app.Frame();
        if (request->isError) return 1;
        Album album{app.settings.assetsFolder + "/pictures/cars/" + car.name + "/"};
        std::filesystem::create_directories(album.folder);
        // The card comes first, because DrawParts switches off everything in the scene but the
        // car.
        DrawCard(*car.sceneBehaviour, album);
        DrawParts(*car.sceneBehaviour, album);
    }
}
