/*
 * Lets random fingers play between home and levels while a ledger checks the accounts after each
 * step. The player starts with some levels passed and some gems, and the driver learns extra steps
 * for places that random taps would seldom reach. Those steps throw where they make no sense,
 * which RandomFingers notes in its script before going on.
 */
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "game_fixture.h"
#include "ledger.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/game_screen.h"
#include "random_fingers.h"

namespace {

// From the home through levels, ads and kills, past the first lessons.
TEST_F(GameTest, RandomFingersFindNoErrorAroundTheLevels) {
    services.adUnits.clear();
    const std::string home = game::LoadSceneUtility::BrightnestSceneName;
    now = game::DateTime::On(2026, 12, 20, 12); // in the season there is more to win
    Begin(home);
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(11);
    Player().gemCount = 300;
    game::Model::Instance().Save();
    Do("restart");
    game->driver.steps["choose the level"] = [home] {
        if (game::LoadSceneUtility::CurrentSceneName() != home) throw std::runtime_error("not at home");
        Popup::PopupSystem::GetOpenBuilder().SetType(game::PopupType::PopupGameStart).Open();
    };
    game->driver.steps["run out of moves"] = [] {
        const auto screen = ZVMatch3::GameScreen::Main();
        if (!screen || !screen->IsPlaying()) throw std::runtime_error("no level is being played");
        auto& board = *screen->stageState->CurrentGame();
        // Counts all remaining moves as used: with 5 remaining, the count rises by 5.
        board.board.userMovesCount += board.MovesRemaining();
    };
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    // "choose the level" and "win" stand here twice, so each is drawn twice as often as the other
    // two.
    fingers.others = {"choose the level", "choose the level", "run out of moves", "win", "win", "restart"};
    // Made only now, since its first snapshot is taken on construction and the preparations above
    // would look like money from nowhere.
    Ledger ledger;
    fingers.Play(RandomFingers::Steps(150), [&] { return ledger.Balances(fingers.WasKilled()); });
    EXPECT_EQ(fingers.problem, "") << ledger.problem << '\n' << fingers.script;
}

} // namespace
