/*
 * Has the automatic player make one move on a board written as text and checks which move it took.
 * PlayOneMove sets up a single color goal and returns the recorded statistics, from which the
 * tests read the swapped cells and the turns without a useful move.
 */
#include <gmock/gmock.h>

#include "match3/played_board.h"

namespace ZVMatch3 {
namespace {

GameStats PlayOneMove(const char* text, ItemColor goal) {
    PlayedBoard test(text, {20, {{.itemColor = goal, .collectCount = 100}}});
    test.game.aiPlayer.Init(test.game);
    test.game.aiPlayer.FindBestMove();
    EXPECT_EQ(test.game.aiPlayer.lastMoveCount, test.board.userMovesCount);
    return test.board.gameStats;
}

TEST(AutomaticPlayer, MakesTheMoveThatHelpsMost) {
    const char* const text = "B B G B R R G R\n"
                             "Y G B Y P Y O Y\n"
                             "b O P G O P G P";
    struct Case {
        const char* what;
        ItemColor goal;
        IntVector2 from, to;
    };
    // The top text row is y = 2. For blue, swapping (2, 2) with (3, 2) would line up three, but
    // swapping it with (2, 1) fills x = 0 to 3. Equal cells stand for a tap.
    for (Case each : {Case{"a match", ItemColor::Red, {6, 2}, {7, 2}},
                      {"a match of four before one of three", ItemColor::Blue, {2, 2}, {2, 1}},
                      {"a power-up, tapped", ItemColor::Orange, {0, 0}, {0, 0}}}) {
        SCOPED_TRACE(each.what);
        const GameStats stats = PlayOneMove(text, each.goal);
        ASSERT_EQ(stats.moves.size(), 1u);
        EXPECT_EQ(stats.moves[0].fromPosition, each.from);
        EXPECT_EQ(stats.moves[0].toPosition, each.to);
        EXPECT_EQ(stats.noUsefulMovesTurns, 0);
    }
}

TEST(AutomaticPlayer, MakesAnyMoveWhenNoneHelps) {
    // Swapping the last two cells of the upper row lines up three reds, so a move exists but
    // brings no orange.
    const GameStats stats = PlayOneMove("R R G R\n"
                                        "G B Y B",
                                        ItemColor::Orange);
    EXPECT_EQ(stats.moves.size(), 1u);
    EXPECT_EQ(stats.noUsefulMovesTurns, 1);

    EXPECT_TRUE(PlayOneMove("R G", ItemColor::Red).moves.empty()) << "there is none";
}

} // namespace
} // namespace ZVMatch3
