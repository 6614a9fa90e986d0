/*
 * Runs RandomPopulate on small boards, mostly over many seeds, and checks that each open cell gets
 * a colour, that nothing matches yet and that a move exists. Recolor copies the colours onto the
 * real chips, so the searches for matches and moves afterwards judge the result independently of
 * what RandomPopulate returned.
 */
#include <gtest/gtest.h>

#include "match3/board_text.h"

namespace ZVMatch3 {

// Gives the plain pieces the colours that a shuffle would, and expects one for each.
bool Recolor(TestBoard& test, int colors) {
    PopulateBoard::BoardRepresentation colored;
    colored.Init(test.game, false);
    PopulateBoard::Params params{.maxPotentialMatches = 8, .randomProvider = &test.board.randomProvider};
    for (int i = 0; i < colors; i++) params.availableColors.push_back(static_cast<ItemColor>(i));
    const bool hasMove = test.board.populateBoard.RandomPopulate(colored, params);
    for (const auto& cell : colored.slots) {
        // Holes, fixed pieces and pickups aren't generated and keep what they have.
        if (!cell.needsToBeGenerated) continue;
        EXPECT_TRUE(cell.isGenerated);
        EXPECT_LT(int(cell.itemColor), colors);
        test.game.GetSlot(cell.position)->GetSlotComponent<Chip>()->itemColor = cell.itemColor;
    }
    return hasMove;
}

TEST(PopulateBoard, LeavesNoMatchAndSomeMove) {
    struct Case {
        const char* what;
        const char* board;
    };
    // With a single open cell, (2, 1) must not take the colour of the Mb above and below it, or
    // three would stand in a column.
    const Case cases[] = {
        {"open", "R R R R R R R R R\nR R R R R R R R R\nR R R R R R R R R\n"
                 "R R R R R R R R R\nR R R R R R R R R\nR R R R R R R R R\n"
                 "R R R R R R R R R\nR R R R R R R R R\nR R R R R R R R R"},
        {"holes", "# R R R #\nR R # R R\nR R R R R\nR # R # R\nR R R R R"},
        {"every open cell beside a fixed one", "Mr R Mg R Mb\nR Mg R Mb R\nMb R Mr R Mg\nR Mr R Mg R"},
        {"one open cell among fixed ones", "Mr Mr Mb Mr\nMg Mb R Mg\nMb Mg Mb Mr"},
        {"a pickup in the middle", "R R R\nR u R\nR R R"},
    };
    for (const Case& each : cases) {
        TestBoard test(each.board);
        for (int seed = 0; seed < 200; seed++) {
            SCOPED_TRACE(testing::Message() << each.what << ", seed " << seed);
            test.board.randomProvider.SetSeed(seed);
            ASSERT_TRUE(Recolor(test, 5));
            ASSERT_EQ(test.board.findMatches.FindAllMatches().MatchesCount(), 0) << BoardText(test.game);
            test.board.potentialMatches.FindPotentialMatches(test.game);
            ASSERT_GT(test.board.potentialMatches.MatchesCount(), 0) << BoardText(test.game);
        }
    }
}

TEST(PopulateBoard, FillsABoardEvenWithTwoColors) {
    TestBoard test("R R R R\nR R R R\nR R R R\nR R R R");
    for (int seed = 0; seed < 50; seed++) {
        test.board.randomProvider.SetSeed(seed);
        // Whether a move is left isn't asked here; Recolor itself still expects a colour below 2
        // for each open cell.
        Recolor(test, 2);
    }
}

TEST(PopulateBoard, SaysWhenNoMoveIsPossible) {
    // Too few cells, two unlike ends, no line of three, and in the last board the lower R can't
    // step up into the hole at (1, 1).
    for (const char* board : {"R R", "Mr R Mb", "R R\nR b", "R # R R\n# R # #"}) {
        TestBoard test(board);
        EXPECT_FALSE(Recolor(test, 5)) << board;
        test.board.potentialMatches.FindPotentialMatches(test.game);
        EXPECT_EQ(test.board.potentialMatches.MatchesCount(), 0) << board;
    }
}

} // namespace ZVMatch3
