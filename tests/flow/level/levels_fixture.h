/*
 * Starts an app with a new player in a folder of its own and loads a scene that plays the levels
 * in turn. Tests let time pass with Seconds, reach the current board through Board and finish it
 * with Win.
 */
#pragma once

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

#include "core/inventory/zv_player_settings.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "engine/app.h"
#include "engine/draw/screen.h"
#include "flow/level/match3_game_main.h"
#include "flow/level/match3_game_main_test.h"
#include "flow/level/match3_scene.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/game_screen_look.h"

namespace ZVMatch3 {

// Levels as the app starts them, one after the other, for a new player.
struct LevelsTest : testing::Test {
    // The process id keeps test processes that run side by side out of each other's data.
    const std::string folder = testing::TempDir() + "levels-" + std::to_string(getpid());
    // Members are initialised in the order they are declared, so the folder is emptied before app
    // is given it. Moving this line below app would break that.
    const std::uintmax_t forgotten = std::filesystem::remove_all(folder); // a new player
    engine::App app{{.dataFolder = folder}};

    LevelsTest() {
        engine::Screen& screen = engine::Screen::Get();
        screen.draws = false;
        screen.width = 1920;
        screen.height = 1080;
        app.clock.SetUtc(engine::TicksOf1970 + 1768478400 * engine::TicksPerSecond); // 2026-01-15, noon
        app.clock.SetLocalOffset(0);
        game::Model::Instance().Load();
        game::MakeLastingParts();
        AddLevelPopups();
        app.scenes.Register("levels", PlayLevelsRecipe);
        app.scenes.LoadNow("levels");
    }

    // Counts 60 frames to a second; a fraction of a frame becomes a whole one, so 0.01 still runs
    // one frame.
    void Seconds(float seconds) {
        for (int i = 0; i < seconds * 60; i++) app.Frame();
    }

    // Looked up at each call, because a new level brings another board; a reference held across
    // levels would be stale.
    Match3Game& Board() { return *GameScreen::Main()->stageState->gameProgressList.at(0)->game; }

    void Win() {
        for (const auto& goal : Board().goals.goals)
            while (!goal->IsComplete()) Board().goals.OnPickupGoal(goal.get());
    }
};

} // namespace ZVMatch3
