/*
 * Checks the lists of what a player can do with power-ups, and the scores that rank those actions.
 * One list holds combinations of neighbouring pieces, the other holds taps and swaps with a
 * neighbour; both are filled from the board on request and must be filled again after it changes.
 * For scores, red pieces are made a goal, so that a score counts the red pieces an action would
 * hit.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "match3/board_text.h"
#include "match3/mechanics/wall_blocker.h"

namespace ZVMatch3 {

using CombineType = PowerupCombines::CombineType;

TEST(PowerupCombines, AreNamedByTheirPair) {
    struct Case {
        const char* board;
        size_t entries;
        CombineType type;
    };
    // A disco ball combines with a plain piece too, while a bomb does not. A pair that makes no
    // combination expects no entries, whatever its type says.
    const Case cases[] = {
        {"m m", 4, CombineType::DoubleSeekingMissle},
        {"h v", 4, CombineType::DoubleRocket},
        {"b b", 4, CombineType::DoubleBomb},
        {"d d", 2, CombineType::DoubleDiscoBall},
        {"d R", 1, CombineType::DiscoBallColor},
        {"d Mr", 1, CombineType::Unknown},
        {"d m", 3, CombineType::DiscoBallSeekingMissle},
        {"v d", 3, CombineType::DiscoBallRocket},
        {"d b", 3, CombineType::DiscoBallBomb},
        {"m h", 4, CombineType::RocketSeekingMissle},
        {"v b", 4, CombineType::RocketBomb},
        {"b m", 4, CombineType::BombSeekingMissle},
        {"b R", 0, CombineType::Unknown},
        {"d u", 0, CombineType::Unknown},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.board);
        TestBoard test(each.board);
        PowerupCombines& combines = test.board.powerupCombines;
        combines.Fill(test.game);
        EXPECT_EQ(combines.combines.size(), each.entries);
        // As many entries with the filter as without it means that none has another type.
        EXPECT_EQ(combines.FilterCombines(each.type).size(), each.entries);
        // The wall stands between the two cells. Filling again must also drop the entries from
        // before.
        test.At(1, 0).AddComponent(test.board.New<WallBlocker>(IntVector2::left));
        combines.Fill(test.game);
        EXPECT_TRUE(combines.combines.empty()) << "over a wall";
    }
}

// The bomb at (1, 1) gets no swap with the rocket on its right, as two power-ups make a
// combination. The empty cell above it does count as a neighbour, the hole below the rocket does
// not, and the disco ball gets no entry, not even a tap.
TEST(PowerupActivations, AreATapAndTheSwapsWithNeighbours) {
    TestBoard test("R . R\n"
                   "R b h\n"
                   "d R #");
    // A reference, so it shows the list as the latest fill left it.
    auto& powerups = test.board.powerupActivations.powerups;
    auto fill = [&] {
        test.board.powerupActivations.Fill(test.game);
        std::vector<std::pair<IntVector2, IntVector2>> found; // the same cell for a tap
        for (const auto& each : powerups)
            found.push_back({each.powerupSlot->position,
                             (each.IsTap() ? each.powerupSlot : each.exchangeSlot)->position});
        return found;
    };
    const std::pair<IntVector2, IntVector2> bombTap{{1, 1}, {1, 1}}, bombLeft{{1, 1}, {0, 1}},
        bombDown{{1, 1}, {1, 0}}, bombUp{{1, 1}, {1, 2}}, rocketTap{{2, 1}, {2, 1}}, rocketUp{{2, 1}, {2, 2}};
    EXPECT_EQ(fill(), (std::vector{bombTap, bombLeft, bombDown, bombUp, rocketTap, rocketUp}));
    EXPECT_EQ(powerups.back().powerupType, ChipType::HorizontalRocket);

    // The wall takes away just the swap to the left, whereas the lock takes away the rocket's tap
    // and its swap.
    test.At(1, 1).AddComponent(test.board.New<WallBlocker>(IntVector2::left));
    Lock lock({.isSlotMatchingSuspended = true});
    lock.LockSlot(&test.At(2, 1));
    EXPECT_EQ(fill(), (std::vector{bombTap, bombDown, bombUp}));
}

// Nine by nine red pieces, which are all wanted, and two others in the middle.
struct RedBoard : TestBoard {
    // The goal asks for 100 pieces, more than the 81 cells can hold, so it never caps a score.
    // Goals are set up and their cell data filled before any score is asked for.
    explicit RedBoard(const std::string& pair) : TestBoard(Text(pair)) {
        LevelDefinition level;
        level.goals.goals = {{.itemColor = ItemColor::Red, .collectCount = 100}};
        game.goals.Init(level, game);
        game.goals.FillSlotData(game);
        board.powerupCombines.Fill(game);
        board.powerupActivations.Fill(game);
    }
    // Static because it runs before the base class is built. The pair lands on (4, 4) and (5, 4).
    static std::string Text(const std::string& pair) {
        std::string row = "R R R R R R R R R\n", rows = row + row + row + row;
        return rows + "R R R R " + pair + " R R R\n" + rows;
    }
};

TEST(PowerupScores, OfCombinationsCountWhatIsHitAroundTheSecondCell) {
    struct Case {
        const char* pair;
        int goals;
    };
    // The pair itself isn't red and has to be taken off. A row and a column cover 9 + 9 - 1 = 17
    // cells, which leaves 15; three rows and three columns cover 27 + 27 - 9 = 45, which leaves
    // 43.
    const Case cases[] = {
        {"h v", 15},    // a row and a column
        {"b v", 43},    // three of each
        {"b b", 47},    // seven by seven
        {"d d", 79},    // the whole board
        {"d R", 80},    // a colour
        {"m m", 3 + 3}, // the take-off, and three targets
        {"m b", 3 + 6}, // the take-off, and a bomb on the first target, in the corner
        {"v m", 3 + 9}, // or a rocket
        {"d Mr", 0},    // nothing that is known
    };
    for (const Case& each : cases) {
        RedBoard test(each.pair);
        const auto& combines = test.board.powerupCombines.combines;
        // Two power-ups give several entries, so the one whose second cell is (5, 4) is picked.
        auto combine = std::find_if(combines.begin(), combines.end(), [](const auto& candidate) {
            return candidate.exchangeSlot->position == IntVector2{5, 4};
        });
        ASSERT_NE(combine, combines.end()) << each.pair;
        EXPECT_EQ(combine->GetActionScore(test.game, test.game.goals),
                  (ActionScore{.goalsCount = each.goals}))
            << each.pair;
    }
}

TEST(PowerupScores, OfADiscoBallWithAPowerupAddUpOverThePiecesItReplaces) {
    struct Case {
        const char* board;
        int goals;
    };
    // There are just three red pieces, but each replaced one adds all that its own power-up hits,
    // so pieces are counted repeatedly. With rockets, those across hit three each and the one
    // going up hits only its own cell: 3 + 1 + 3.
    const Case cases[] = {
        {"d b G B R R R", 3 * 3},
        {"d m G B R R R", 3 + 2 + 3 + 2},
        {"d v G B R R R", 3 + 1 + 3}, // rockets in turn across and up
    };
    for (const Case& each : cases) {
        TestBoard test(each.board);
        LevelDefinition level;
        level.goals.goals = {{.itemColor = ItemColor::Red, .collectCount = 100}};
        test.game.goals.Init(level, test.game);
        test.game.goals.FillSlotData(test.game);
        test.board.powerupCombines.Fill(test.game);
        EXPECT_EQ(test.board.powerupCombines.combines.front().GetActionScore(test.game, test.game.goals),
                  (ActionScore{.goalsCount = each.goals}))
            << each.board;
    }
}

TEST(PowerupScores, OfATapAndOfASwap) {
    struct Case {
        const char* pair;
        int tap, swap; // into the cell on its left
    };
    // After a swap the centre is (3, 4), and the expected numbers leave out the piece there. The
    // column of "v" has nine red pieces, so 8; the row of "h" has seven beside the pair, so 6.
    for (const Case& each : {Case{"b G", 11, 10}, {"h G", 7, 6}, {"v G", 8, 8}, {"m G", 1 + 3, 1 + 3}}) {
        RedBoard test(each.pair);
        const auto& powerups = test.board.powerupActivations.powerups;
        // The tap comes first and the swap to the left second, so both must exist before they are
        // read by index.
        ASSERT_GT(powerups.size(), 1u);
        EXPECT_EQ(powerups[0].GetActionScore(test.game, test.game.goals).goalsCount, each.tap) << each.pair;
        EXPECT_EQ(powerups[1].GetActionScore(test.game, test.game.goals).goalsCount, each.swap) << each.pair;
    }
}

} // namespace ZVMatch3
