/*
 * Plays random steps on the classic board and checks along the way that it is in order and that
 * purse and boosters have lost nothing.
 */
#include <algorithm>

#include "classic/board_at_rest.h"
#include "classic/play/game_main.h"
#include "core/player/model.h"
#include "game_fixture.h"
#include "ledger.h"
#include "match3/board/levels/match3_stages_db.h"
#include "random_fingers.h"

namespace {

bool IsBoardFine() {
    const auto game = classic::GameMain::main();
    if (game && game->outOfGame) return !classic::IsAnythingLeft();
    // Cells are compared only at rest; a board in motion, or none at all, passes.
    const bool rests = game && game->IsPlaying() && game->CanIWait() && game->isTurnResultEnd;
    return !rests || classic::CellsAmiss(*classic::BoardManager::main()).empty();
}

// A kill takes nothing. A booster used in the level may be back: it is saved with the next change.
TEST_F(GameTest, RandomFingersLoseNothingOnTheClassicBoard) {
    Begin("GameScene");
    Player().AddGem(3000);
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(5);
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    fingers.others = {"restart", "scene GameScene", "win", "win"};
    Ledger ledger;
    std::vector<int> boosters = Player().match3Data.ingameBooster;
    fingers.Play(RandomFingers::Steps(150), [&] {
        // Keeps the counts of the last check. After a kill no booster may have fewer than before:
        // from 2, a 3 passes and a 1 fails.
        const std::vector<int> before = std::exchange(boosters, Player().match3Data.ingameBooster);
        return IsBoardFine() && ledger.Balances(fingers.WasKilled()) &&
               (!fingers.WasKilled() || std::ranges::equal(boosters, before, std::greater_equal()));
    });
    EXPECT_EQ(fingers.problem, "") << ledger.problem << '\n' << fingers.script;
}

} // namespace
