#pragma once

#include <filesystem>
#include <gmock/gmock.h>
#include <memory>
#include <unistd.h>

#include "core/basics/date_time_utility.h"
#include "engine/app.h"
#include "engine/system/device.h"

// A run of the app on a set clock, with an empty data folder of its own that the next run finds again.
struct RunTest : testing::Test {
    RunTest() {
        std::filesystem::remove_all(folder);
        Restart();
    }

    ~RunTest() override {
        app.reset();
        std::filesystem::remove_all(folder);
    }

    void Restart() {
        app.reset();
        app = std::make_unique<engine::App>(
            engine::AppSettings{.dataFolder = folder, .assetsFolder = ASSETS_FOLDER});
        engine::Device::Get().language = engine::Language::English;
        SetNow(now);
    }

    // UTC and local time are the same.
    void SetNow(game::DateTime time) {
        now = time;
        app->clock.SetUtc(time.ticks);
        app->clock.SetLocalOffset(0);
    }

    void Pass(double seconds) { SetNow(now.AddSeconds(seconds)); }

    std::string folder = testing::TempDir() + "run-" + std::to_string(getpid()); // several may run at once
    game::DateTime now = game::DateTime::On(2026, 12, 22, 12);
    std::unique_ptr<engine::App> app;
    engine::LogCapture log;
};
