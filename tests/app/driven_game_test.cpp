/*
 * Takes the driven game through kills, a proper quit, a win and random steps, and checks what was
 * kept and whether the board is in order.
 */
#include "core/player/model.h"
#include "engine/settings_store.h"
#include "game_fixture.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/screen/game_screen.h"
#include "match3_view/pieces_at_rest.h"
#include "random_fingers.h"

namespace {

TEST_F(GameTest, AKillLeavesTheFilesAsTheyLay) {
    folder += "/"; // as a shell completes it
    Begin("PlayLevels");
    Do("wait 60");
    Player().cointCount = 10;
    game::Model::Instance().Save();
    engine::Settings().SetInt("kept", 1);
    // What was saved or flushed by here outlives the kill: 10 and 1 come back, while the later 20
    // and 2 are lost.
    engine::Settings().Flush();
    engine::Settings().SetInt("kept", 2);
    Player().cointCount = 20;
    Do("restart");
    EXPECT_EQ(Player().cointCount, 10);
    EXPECT_EQ(engine::Settings().Int("kept"), 1);
    EXPECT_GE(engine::App::Get().clock.UtcTicks(), now.AddSeconds(60).ticks) << "time goes on";

    // But one that quits says farewell.
    engine::Settings().SetInt("kept", 2);
    Do("quit", "restart");
    EXPECT_EQ(engine::Settings().Int("kept"), 2);
}

TEST_F(GameTest, TheAutomaticPlayerWinsTheLevelOnTheScreen) {
    Begin("PlayLevels", 1);
    EXPECT_EQ(game->driver.Play("wait 6\nwin\nwait 8\ntap 960 540\nwait 4"), "");
    EXPECT_EQ(Player().match3Data.level, 2);
    EXPECT_EQ(ZVMatch3::GameScreen::Main()->initParams.levelIndex, 1);
    // The game itself must have saved the win, as the test saves nothing before this kill.
    Do("restart");
    EXPECT_EQ(Player().match3Data.level, 2);
}

TEST_F(GameTest, RandomFingersFindNoErrorInTheLevels) {
    Begin("PlayLevels");
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    fingers.others = {"win", "restart"};
    // Passes while there is no level screen or no game on it, since there are no cells to compare
    // then.
    const auto isBoardTidy = [] {
        const auto screen = ZVMatch3::GameScreen::Main();
        const auto* board = screen ? screen->stageState->CurrentGameProgress() : nullptr;
        return !board || !board->game || ZVMatch3::CellsAmiss(*board->game).empty();
    };
    // Coins may run down to 0 but never below, whatever the fingers buy.
    fingers.Play(RandomFingers::Steps(150), [&] { return Player().cointCount >= 0 && isBoardTidy(); });
    EXPECT_EQ(fingers.problem, "") << fingers.script;
}

} // namespace
