/*
 * Runs the level scene in a whole app, frame by frame, through a loss, its repeat and a win that
 * leads to the next level. The fixture prepares what the scene needs and loads it. The test then
 * alters the board's move count and goals directly and lets time pass, so the game itself has to
 * notice the end of a level and begin the next.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "core/lasting_parts.h"
#include "core/model.h"
#include "core/player_data.h"
#include "core/popup_system.h"
#include "core/zv_player_settings.h"
#include "engine/app.h"
#include "engine/draw/screen.h"
#include "flow/match3_game_main.h"
#include "flow/match3_game_main_test.h"
#include "flow/match3_scene.h"
#include "match3/board/match3_game.h"
#include "match3/board/match3_stages_db.h"
#include "match3/view/game_screen_look.h"

// Levels as the app starts them, one after the other.

namespace ZVMatch3 {
namespace {

struct LevelsTest : testing::Test {
    const std::string folder = testing::TempDir() + "levels";
    // Members are built in the order they stand in, so this empties the folder once its name is
    // known and before the app opens it.
    const std::uintmax_t forgotten = std::filesystem::remove_all(folder); // a new player
    engine::App app{{.dataFolder = folder}};

    LevelsTest() {
        engine::Screen::Get().draws = false;
        game::Model::Instance().Load();
        game::MakeLastingParts();
        AddLevelPopups();
        app.scenes.Register("levels", PlayLevelsRecipe);
        app.scenes.LoadNow("levels");
    }
    void Seconds(float seconds) {
        for (int i = 0; i < seconds * 60; i++) app.Frame();
    }
    // Looked up at each call, so that it follows the screen from one level to the next.
    Match3Game& Board() { return *GameScreen::Main()->stageState->gameProgressList.at(0)->game; }
    void Win() {
        for (const auto& goal : Board().goals.goals)
            while (!goal->IsComplete()) Board().goals.OnPickupGoal(goal.get());
    }
};

TEST_F(LevelsTest, AWinLeadsOnAndALossBeginsAgain) {
    const auto message = [] { return Popup::PopupSystem::Instance()->IsShowingPopup(); };
    Seconds(1);
    EXPECT_TRUE(message());
    EXPECT_FALSE(Board().gameStarted);
    Seconds(3);
    EXPECT_FALSE(message());
    EXPECT_TRUE(Board().gameStarted);
    EXPECT_EQ(Board().initParams->levelIndex, 0);

    Board().Leave1Move();
    // Uses up the one move left while the goals are open, which is a loss.
    Board().board.userMovesCount++;
    Seconds(2);
    EXPECT_TRUE(message()); // the same again
    EXPECT_EQ(Board().initParams->levelIndex, 0);
    Seconds(3);

    // Raises the moves used until 2 remain: with 20 remaining it would add 18.
    Board().board.userMovesCount += Board().MovesRemaining() - 2;
    Win();
    auto& wallet = game::ZVPlayerSettings::Instance().walletManager;
    const int64_t stars = wallet.CurrencyCount(CurrencyType::diamonds);
    for (int i = 0; i < 60 && GameScreen::Main()->initParams.levelIndex == 0; i++) Seconds(1);
    // The index counts from 0 and the player's level from 1, so index 1 goes with level 2.
    EXPECT_EQ(Board().initParams->levelIndex, 1);
    EXPECT_EQ(game::PlayerData::Current().match3Data.level, 2);
    // Three starts so far: the lost try, its repeat and the next level.
    EXPECT_EQ(game::PlayerData::Current().match3Data.turnPlay, 3);
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::diamonds), stars + 1);
    const auto& won = *Match3GameMain::Instance()->winScreenArguments;
    EXPECT_EQ(won.baseStageWonCoins, 200);
    EXPECT_GE(won.additionalCoins, 10); // for two moves
}

} // namespace
} // namespace ZVMatch3
