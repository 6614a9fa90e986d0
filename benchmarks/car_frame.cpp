/*
 * Times a whole app frame and a single dab of paint, both on a car scene built by the game's own
 * recipe. FullCar loads the record, the texts and the lasting parts before the scene, then marks
 * the car's parts as owned and the car as passed. Frame turns drawing on again but swaps the
 * OpenGL draw and clear calls for empty ones; Dab paints on one transformation directly and runs
 * no app frames while it is timed.
 */
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <filesystem>

#include "cars/model/car_scene_data.h"
#include "cars/model/cars_db.h"
#include "cars/screen/assemble_car_screen.h"
#include "core/inventory/zv_player_settings.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/gpu.h"
#include "engine/draw/screen.h"
#include "match3/view/screen/game_screen_look.h"
#include "services/lasting_services.h"

// A finished car in its workshop, and the screen around it: what a frame costs the game without the graphics
// processor, and what a touch costs while a part is sprayed.
using namespace engine;

namespace {

struct FullCar {
    FullCar() {
        Screen::Get().draws = false;
        game::Model::Instance().Load();
        game::CustomLocalization::Load();
        game::MakeLastingParts();
        game::MakeLastingServices();
        game::ZVPlayerSettings::Instance().model.acceptedTermsOfService = true;
        ZVMatch3::AddLevelPopups();
        ZVMatch3::AddCars();
        app.scenes.Register("Cars", ZVMatch3::CarsRecipe);
        app.scenes.LoadNow("Cars");
        for (int i = 0; i < 100; i++) app.Frame();
        ZVMatch3::CarModel& car = Car();
        for (const auto& part : car.parts) part->partInfo.SetOwned(true);
        car.SetPassed(true);
        car.RefreshVisibilityOnParts();
        // What the newly visible parts set off in their first hundred frames stays out of the
        // timing.
        for (int i = 0; i < 100; i++) app.Frame();
    }
    // Goes through the behaviour of the first car's scene, so it may be called only after that
    // scene has been loaded.
    static ZVMatch3::CarModel& Car() {
        return *ZVMatch3::CarsDB::Get().carsList.front().sceneBehaviour->carModel;
    }

    // Called while the App's arguments are made, so the folder is gone before the App begins and
    // no record of an earlier run is found. A folder that doesn't exist is no error.
    static std::string EmptyFolder() {
        const std::string folder = "/tmp/car_frame";
        std::filesystem::remove_all(folder);
        return folder;
    }
    App app{{.dataFolder = EmptyFolder(), .assetsFolder = ASSETS_FOLDER}};
};

// All is sent to the driver, but where the processor plays the graphics processor, it has nothing to draw.
struct NothingIsDrawn {
    // libepoxy calls OpenGL through global function pointers, so this swap holds for the whole
    // process until the destructor puts the old ones back.
    NothingIsDrawn() {
        epoxy_glDrawElements = [](GLenum, GLsizei, GLenum, const void*) {};
        epoxy_glClear = [](GLbitfield) {};
    }
    ~NothingIsDrawn() {
        epoxy_glDrawElements = drawElements;
        epoxy_glClear = clear;
    }
    // Member initialisers run before the constructor's body, so these two keep the real functions
    // before they are replaced.
    decltype(epoxy_glDrawElements) drawElements = epoxy_glDrawElements;
    decltype(epoxy_glClear) clear = epoxy_glClear;
};

void Frame(benchmark::State& state) {
    FullCar car;
    Screen::Get().draws = true;
    car.app.Frame(); // sends the bodies and the pictures
    const NothingIsDrawn nothing;
    // Noted after the first full frame, so that the counter gives the average of the timed frames
    // alone.
    const auto triangles = gpu::work.triangles;
    for (auto _ : state) car.app.Frame();
    state.counters["triangles"] = double(gpu::work.triangles - triangles) / double(state.iterations());
}
BENCHMARK(Frame)->Unit(benchmark::kMillisecond)->Iterations(600);

void Dab(benchmark::State& state) {
    FullCar car;
    Ref<ZVMatch3::PaintTransformation> largest;
    // Takes the first paint transformation of the first part that has one; the test of largest
    // keeps it through the remaining parts.
    for (const auto& part : FullCar::Car().parts)
        if (!part->paintTransformations.empty() && !largest) largest = part->paintTransformations[0];
    largest->ClearTexturesToColor(Black);
    for (auto _ : state) {
        largest->RenderSphere({.worldPosition = {0.7f, 0.6f, 1}, .brushColor = White, .brushSize = 0.4f});
        benchmark::DoNotOptimize(largest->FillPercent());
    }
}
BENCHMARK(Dab)->Unit(benchmark::kMillisecond)->Iterations(100);

} // namespace
