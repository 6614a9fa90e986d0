/*
 * Searches boards that are written as text and compares the islands found with the expected ones.
 * An island is reduced to its number of cells and the power-up it would make, and the lists are
 * compared in order, so the order in which the search reports islands is part of what is checked.
 * A table covers shapes and colours; a second test locks cells, looks islands up by cell, then
 * unlocks and searches again.
 */
#include <gtest/gtest.h>

#include "match3/board_text.h"

namespace ZVMatch3 {

struct ExpectedIsland {
    size_t cells;
    ChipType powerup = ChipType::Unknown;
    bool operator==(const ExpectedIsland&) const = default;
};
void PrintTo(const ExpectedIsland& island, std::ostream* out) {
    *out << island.cells << " cells making " << int(island.powerup);
}

// Copies the figures out of the islands at once, so a later search on the same game can't change a
// result already taken.
std::vector<ExpectedIsland> Search(Match3Game& game) {
    std::vector<ExpectedIsland> found;
    for (const Island* island : game.board.findMatches.FindAllMatches().islands)
        found.push_back({island->AllSlots().size(), island->PowerupToCreate()});
    return found;
}

TEST(FindMatches, FindsWhatToClearAndWhatItMakes) {
    struct Case {
        const char* what;
        const char* board;
        std::vector<ExpectedIsland> islands;
    };
    // The last row of a text is y = 0. Cells shared by two runs count once: the row of four with a
    // square on it has 4 + 4 - 2 = 6 cells.
    const Case cases[] = {
        {"nothing", "R R G G R R", {}},
        {"three in a row", "G R R R B", {{3}}},
        {"four in a row", "R R R R B", {{4, ChipType::VerticalRocket}}},
        {"four in a column", "R\nR\nR\nR", {{4, ChipType::HorizontalRocket}}},
        {"five, and two that are no run", "R R R R R G R R", {{5, ChipType::DiscoBall}}},
        {"L", "R G B\nR B G\nR R R", {{5, ChipType::Bomb}}},
        {"square", "R R\nR R", {{4, ChipType::SeekingMissle}}},
        {"two by three", "R R\nR R\nR R", {{6, ChipType::SeekingMissle}}},
        {"three by three", "R R R\nR R R\nR R R", {{9, ChipType::Bomb}}},
        {"square on a row of four", "R R B G\nR R R R", {{6, ChipType::VerticalRocket}}},
        {"square on a column of four", "R B\nR G\nR R\nR R", {{6, ChipType::HorizontalRocket}}},
        {"a hole parts runs", "R R R # R R R", {{3}, {3}}},
        {"so does a power-up", "R R b R R", {}},
        {"rows side by side join by a square", "R R R B\nG R R R", {{6, ChipType::SeekingMissle}}},
        {"and don't by one cell", "R R R B G\nG B R R R", {{3}, {3}}},
        {"three islands become one", "R G R\nR G R\nR R R", {{7, ChipType::Bomb}}},
        {"monsters match by colour", "Mr R Mr", {{3}}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        TestBoard test(each.board);
        EXPECT_EQ(Search(test.game), each.islands);
        EXPECT_EQ(Search(test.game), each.islands) << "when searched again";
    }
}

TEST(FindMatches, LeavesOutLockedCells) {
    TestBoard test("R R R R R R R\n"
                   "G G B B P P P");
    // Locking (3, 1) cuts the row of seven into three and three. Locking (6, 0) leaves two P,
    // which are no run.
    Lock lock;
    lock.isSlotMatchingSuspended = true;
    lock.LockSlot(&test.At(3, 1));
    lock.LockSlot(&test.At(6, 0));
    EXPECT_EQ(Search(test.game), (std::vector<ExpectedIsland>{{3}, {3}}));

    const Matches& matches = test.board.findMatches.matches;
    EXPECT_EQ(matches.GetIsland({0, 1}), matches.islands[0]);
    EXPECT_EQ(matches.GetIsland({4, 1}), matches.islands[1]);
    // In turn: a locked cell, a cell in a run that is too short, and one cell beyond either end of
    // the board.
    for (IntVector2 none : {IntVector2{3, 1}, {5, 0}, {-1, 1}, {7, 0}})
        EXPECT_EQ(matches.GetIsland(none), nullptr) << none.ToString();
    // With both locks gone the three P come first, then the whole row of seven.
    lock.UnlockAll();
    EXPECT_EQ(Search(test.game), (std::vector<ExpectedIsland>{{3}, {7, ChipType::DiscoBall}}));
}

} // namespace ZVMatch3
