#pragma once

#include "core/run_fixture.h"
#include "engine/draw/screen.h"
#include "engine/files.h"

// A run whose assets the test itself writes, ten frames a second and without pictures.
struct OwnAssetsTest : RunTest {
    ~OwnAssetsTest() override { std::filesystem::remove_all(assets); }

    void Write(const std::string& file, const std::string& content) {
        const std::filesystem::path path = std::filesystem::path(assets) / file;
        std::filesystem::create_directories(path.parent_path());
        engine::ReplaceFile(path.string(), content);
    }

    // As a new start of the game.
    void BeginWithOwnAssets() {
        app.reset();
        app =
            std::make_unique<engine::App>(engine::AppSettings{.dataFolder = folder, .assetsFolder = assets});
        SetNow(now);
        app->clock.fixedDeltaTime = 0.1f;
        engine::Screen::Get().draws = false;
    }

    void Run(int frames) {
        for (int i = 0; i < frames; i++) app->Frame();
    }

    std::string assets = folder + "-assets";
};
