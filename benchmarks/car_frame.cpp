#include "cars/model/car_scene_data.h"
#include "cars/model/cars_db.h"
#include "engine/draw/drawing.h"
#include "engine/draw/screen.h"

#include <benchmark/benchmark.h>
#include <filesystem>

// A finished car in its workshop: what a frame costs the game without the graphics processor, and what a
// touch costs while a part is sprayed.
using namespace engine;

namespace {

struct FullCar {
    FullCar() {
        std::filesystem::remove_all(app.settings.dataFolder);
        Screen::Get().draws = false;
        ZVMatch3::AddCars();
        auto request = std::make_shared<ZVMatch3::CarsDB::LoadCarRequest>(ZVMatch3::CarsDB::Get().Active());
        for (Routine load = ZVMatch3::CarsDB::Get().Load(request); load.Step();) app.Frame();
        scene = request->car->sceneBehaviour;
        ZVMatch3::CarModel& car = *scene->carModel;
        car.InitForRuntime();
        for (const auto& part : car.parts) part->partInfo.SetOwned(true);
        car.RefreshVisibilityOnParts();
        scene->camera->Init({});
    }

    App app{{.dataFolder = "/tmp/car_frame", .assetsFolder = ASSETS_FOLDER}};
    Ref<ZVMatch3::CarScene> scene;
};

void Frame(benchmark::State& state) {
    FullCar car;
    for (auto _ : state) {
        car.app.Frame();
        Drawing::Get().Collect({car.scene->camera->camera.Get()});
    }
}
BENCHMARK(Frame)->Unit(benchmark::kMillisecond)->Iterations(600);

void Dab(benchmark::State& state) {
    FullCar car;
    Ref<ZVMatch3::PaintTransformation> largest;
    for (const auto& part : car.scene->carModel->parts)
        if (!part->paintTransformations.empty() && !largest) largest = part->paintTransformations[0];
    largest->ClearTexturesToColor(Black);
    for (auto _ : state) {
        largest->RenderSphere({.worldPosition = {0.7f, 0.6f, 1}, .brushColor = White, .brushSize = 0.4f});
        benchmark::DoNotOptimize(largest->FillPercent());
    }
}
BENCHMARK(Dab)->Unit(benchmark::kMillisecond)->Iterations(100);

} // namespace
