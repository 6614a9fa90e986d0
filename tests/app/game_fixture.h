#pragma once

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

#include "app/driven_game.h"
#include "core/basics/date_time.h"
#include "core/player/player_data.h"
#include "engine/draw/camera.h"
#include "engine/lists.h"
#include "home/items/design_item_view.h"
#include "services/basics/services_file.h"

// The whole game, begun in an empty folder on a set clock and played by the steps of tools/drive. One that
// can't be done throws, which fails the test.
//
//     TEST_F(HomeTest, CoinsAreKept) {
//         Begin();
//         Do("wait 7", "press play", "wait 3");
//         Player().AddCoin(10);
//         Do("restart");                 // killed: what wasn't saved is gone
//     }
struct GameTest : testing::Test {
    ~GameTest() override {
        game.reset();
        std::filesystem::remove_all(folder);
    }

    // An empty scene is the first one.
    void Begin(const std::string& scene = {}, int level = 0) {
        std::filesystem::remove_all(folder);
        game.emplace(Options{.dataFolder = folder, .scene = scene, .level = level, .now = now.ticks},
                     [this] { game::ServicesFile::Current() = services; });
    }

    template <class... Lines>
    void Do(const Lines&... lines) {
        (game->driver.Do(lines), ...);
    }

    bool IsInReach(const std::string& button) {
        const auto all = game->driver.ButtonsInReach();
        return engine::Contains(all, button, &engine::Driver::ButtonInReach::name);
    }

    // A thing at home: its icon, or where that would be.
    void TapThing(const std::string& id) {
        const auto things = engine::FindAll<Decor::DesignItemView>();
        const auto thing = std::ranges::find_if(things, [&](const auto& each) { return each->Id() == id; });
        ASSERT_NE(thing, things.end()) << id;
        const engine::Vec3 at = engine::Camera::Main()->WorldToScreen((*thing)->icon->Position());
        Do(fmt::format("tap {:.0f} {:.0f}", at.x, 1080 - at.y));
    }

    static game::PlayerData& Player() { return game::PlayerData::Current(); }

    // How ads, consent and the store answer, from the next run on; ServicesFile::Current() is that of this
    // one.
    game::ServicesFile services = game::ServicesFile::Quiet();
    game::DateTime now = game::DateTime::On(2026, 1, 15, 12);                     // as it begins
    std::string folder = testing::TempDir() + "game-" + std::to_string(getpid()); // several may run at once
    std::optional<DrivenGame> game;
    engine::LogCapture log;
};
