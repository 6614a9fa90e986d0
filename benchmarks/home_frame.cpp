/*
 * Times the loading of the home scene together with its first frame, and then a frame of the home
 * at rest. FullHome registers the scene, loads it once, unlocks the room's items in the player's
 * model and saves that. Both benchmarks load the scene again, so the one they measure is built
 * after the unlocking.
 */
#include <benchmark/benchmark.h>
#include <filesystem>

#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawing.h"
#include "engine/draw/screen.h"
#include "home/game_decor_controller.h"
#include "home/home_scene.h"
#include "services/lasting_services.h"

// The home with everything in the first room bought: what loading it takes, its pictures included, and what a
// frame costs the game without the graphics processor.
using namespace engine;

namespace {

struct FullHome {
    FullHome() {
        // Files that an earlier run saved go before the first load.
        std::filesystem::remove_all(app.settings.dataFolder);
        game::CustomLocalization::Load();
        game::MakeLastingParts();
        game::MakeLastingServices();
        Decor::AddHome();
        app.scenes.Register(game::LoadSceneUtility::BrightnestSceneName, Decor::HomeSceneRecipe);
        Load();
        for (const auto& item : game::Model::Instance().playRoomData.items)
            item->unlocked = true, item->variantIndex = 0;
        game::Model::Instance().Save();
    }
    void Load() { app.scenes.LoadNow(game::LoadSceneUtility::BrightnestSceneName); }

    App app{{.dataFolder = "/tmp/home_frame", .assetsFolder = ASSETS_FOLDER}};
};

void Loaded(benchmark::State& state) {
    FullHome home;
    for (auto _ : state) {
        // The frame counts as part of the load, so work that the scene leaves for its first frame
        // is timed too.
        home.Load();
        home.app.Frame();
    }
}
BENCHMARK(Loaded)->Unit(benchmark::kMillisecond)->Iterations(5);

void Frame(benchmark::State& state) {
    FullHome home;
    home.Load();
    Screen::Get().draws = false;
    // Fetched after the load and kept for the loop, in which no scene is changed.
    const auto camera = Camera::Main();
    for (auto _ : state) {
        home.app.Frame();
        Drawing::Get().Collect({camera.Get()});
    }
}
BENCHMARK(Frame)->Unit(benchmark::kMillisecond)->Iterations(1200);

} // namespace
