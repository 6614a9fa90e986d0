/*
 * Checks the list of swaps that would complete a match. The search fills a list that belongs to
 * the board; the tests turn its entries into a starting cell, a target cell and a match type, and
 * compare them in order. The boards cover swaps of different worth into the same cell, locks on
 * the cells involved, and walls between them.
 */
#include <gtest/gtest.h>

#include "match3/board_text.h"
#include "match3/mechanics/wall_blocker.h"

namespace ZVMatch3 {

using MatchType = CompoundSlotsSet::MatchType;

// The piece at "from" is the one that completes the match, and "to" is the cell where it is
// missing. The type is a plain match unless a case names another.
struct ExpectedMove {
    IntVector2 from, to;
    MatchType type = MatchType::Match;
    bool operator==(const ExpectedMove&) const = default;
};
void PrintTo(const ExpectedMove& move, std::ostream* out) {
    *out << move.from.ToString() << "->" << move.to.ToString() << " type " << int(move.type);
}

// Runs a fresh search each time, so a change to locks or walls shows in the next call.
std::vector<ExpectedMove> Moves(Match3Game& game) {
    game.board.potentialMatches.FindPotentialMatches(game);
    std::vector<ExpectedMove> moves;
    for (const CompoundSlotsSet* move : game.board.potentialMatches.matchesList)
        moves.push_back(
            {move->swipeSlot.position, move->PositionOfSlotMissingForMatch(), move->GetMatchType()});
    return moves;
}

TEST(PotentialMatches, ListsEachSwapOnceWithAllThatItCompletes) {
    struct Case {
        const char* what;
        const char* board;
        std::vector<ExpectedMove> moves;
    };
    // Several swaps can share a target, and each is listed with what it alone makes. In "five from
    // above" the R at (2, 1) joins both pairs into five, while an R taken from the row leaves a
    // gap behind and makes just three.
    const Case cases[] = {
        {"none", "R G B R G B", {}},
        {"from the side", "R R B R", {{{3, 0}, {2, 0}}}},
        {"five from above, and the two ends",
         "G Y R G B\n"
         "R R B R R",
         {{{3, 0}, {2, 0}}, {{2, 1}, {2, 0}, MatchType::DiscoBall}, {{1, 0}, {2, 0}}}},
        {"four from above, and three from the side",
         "G R B G\n"
         "R G R R",
         {{{1, 1}, {1, 0}, MatchType::Rocket}, {{0, 0}, {1, 0}}}},
        {"an L",
         "G R B B\n"
         "Y R G G\n"
         "R B R R",
         {{{1, 1}, {1, 0}, MatchType::Rocket}, {{0, 0}, {1, 0}, MatchType::Bomb}, {{2, 0}, {1, 0}}}},
        {"a square",
         "G Y B\n"
         "R B R\n"
         "R R G",
         {{{2, 1}, {2, 0}}, {{1, 0}, {1, 1}}, {{2, 1}, {1, 1}, MatchType::SeekingMissle}}},
        {"only power-ups can be used", "b R G\nR B h", {}},
        {"over a hole", "R R # R", {}},
        {"none with pieces that match already",
         "G G G R\n"
         "R R B G",
         {}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        TestBoard test(each.board);
        EXPECT_EQ(Moves(test.game), each.moves);
        // A copy of the list of pointers. Comparing it after the second search shows that the same
        // objects are filled again, not merely equal ones.
        const auto memory = test.board.potentialMatches.matchesList;
        EXPECT_EQ(Moves(test.game), each.moves) << "when searched again";
        EXPECT_EQ(test.board.potentialMatches.matchesList, memory) << "it is used again";
    }
}

TEST(PotentialMatches, RespectsLocks) {
    const std::vector<ExpectedMove> move{{{2, 1}, {2, 0}}}, none;
    TestBoard test("G B R\n"
                   "R R B");
    ASSERT_EQ(Moves(test.game), move);
    Lock lock;
    lock.isSlotGravitySuspended = true;
    // The cell the piece leaves and the cell it enters are locked one at a time, since either lock
    // alone must hide the move.
    for (IntVector2 position : {IntVector2{2, 1}, {2, 0}}) {
        lock.LockSlot(test.game.GetSlot(position));
        EXPECT_EQ(Moves(test.game), none) << position.ToString();
        lock.UnlockAll();
    }
    lock.LockSlot(&test.At(0, 0)); // a piece that only stays may be held
    EXPECT_EQ(Moves(test.game), move);
}

// Else a board that is stuck would not be shuffled.
TEST(PotentialMatches, LeadThroughNoWall) {
    struct Case {
        const char* board;
        IntVector2 cell, wall;
    };
    // The first two cases name the same border from its two sides, as do the last two, so a wall
    // has to block the swap whichever of the cells holds it.
    for (const Case& each : {Case{"R R B R", {3, 0}, IntVector2::left},
                             {"R R B R", {2, 0}, IntVector2::right},
                             {"G B R\nR R B", {2, 1}, IntVector2::down},
                             {"G B R\nR R B", {2, 0}, IntVector2::up}}) {
        TestBoard test(each.board);
        // Shows that the swap exists before the wall is added; otherwise the empty list below
        // would prove nothing.
        EXPECT_EQ(Moves(test.game).size(), 1u);
        test.game.GetSlot(each.cell)->AddComponent(test.board.New<WallBlocker>(each.wall));
        EXPECT_TRUE(Moves(test.game).empty()) << each.wall.ToString();
    }
}

} // namespace ZVMatch3
