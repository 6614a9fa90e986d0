/*
 * Starts explosions on small boards and compares the moment at which each cell is hit with a drawn
 * map. HitTimes divides time into steps of Ring, so a digit in a map is the number of the ring and
 * a dash is a cell that was not hit. Further tests follow chains of bombs, the push on cells
 * outside the blast and the cross-shaped variant.
 */
#include <gtest/gtest.h>

#include "match3/effect_board.h"
#include "match3/mechanics/explosion_action.h"

namespace ZVMatch3 {
namespace {

constexpr float Ring = 0.1f;

TEST(ExplosionAction, SpreadsRingByRing) {
    struct Case {
        const char* board;
        ExplosionAction::ExplosionSettings explosion;
        const char* hitTimes;
    };
    // A radius of n gives rings 0 to n - 1. Rings are square, so a diagonal neighbour is in ring
    // 1, but the bomb's shape keeps just the straight tips of ring 2. The wave passes over the
    // hole at (3, 1) and still hits (4, 1) in ring 2.
    for (const Case& each : {Case{". . . . . .\n"
                                  ". . . . . .\n"
                                  ". . . # . .\n"
                                  ". . . . . .", // a bomb
                                  {.position = {2, 1}, .radius = 3, .isUsingBombAreaOfEffect = true},
                                  "- - 2 - - -\n"
                                  "- 1 1 1 - -\n"
                                  "2 1 0 # 2 -\n"
                                  "- 1 1 1 - -\n"},
                             {". . . . . . . . .\n"
                              ". . . . . . . . .", // two bombs
                              {.position = {4, 0}, .radius = 4},
                              "- 3 2 1 1 1 2 3 -\n"
                              "- 3 2 1 0 1 2 3 -\n"},
                             {". . . .\n"
                              ". . . .", // two disco balls
                              {.position = {0, 1}, .radius = 4},
                              "0 1 2 3\n"
                              "1 1 2 3\n"}}) {
        EffectBoard test(each.board);
        // The rock stands where all three explosions arrive, in rings 1, 3 and 1.
        test.game.CreateRockBlocker(test.At(1, 0), {.itemLevel = 1});
        test.Start<ExplosionAction>(test.game, each.explosion);
        // At 0.05 s ring 1 is still to come, so the rock's cell is waiting for its hit.
        test.Run(Ring / 2);
        // Nothing may fall in before the wave has passed.
        EXPECT_TRUE(test.At(1, 0).IsSlotGravitySuspended() && test.At(1, 0).IsChipGeneratorSuspended() &&
                    test.At(1, 0).IsLockedForDiscoBomb());
        EXPECT_EQ(test.At(1, 0).IsAboutToBeDestroyedLocksCount(), 1);
        test.RunToEnd();
        EXPECT_EQ(test.HitTimes(Ring), each.hitTimes);
        EXPECT_EQ(test.At(1, 0).TotalBlockerLevel(), 1);
        EXPECT_EQ(test.LockedCells(), 0);
    }
}

TEST(ExplosionAction, SetsOffWhatItHits) {
    // A bomb reaches two cells along the row, so the chain runs from 0 to 2 to 4 and ends at 6.
    // The piece at 7 is out of reach.
    EffectBoard test("b R b R b R R R");
    test.At(0, 0).OnDestroySlot(std::make_shared<SlotDestroyParams>());
    test.RunToEnd();
    EXPECT_EQ(BoardText(test.game), ". . . . . . . R\n");
}

TEST(ExplosionAction, PushesTheCellsAroundIt) {
    EffectBoard test(". . . . . . . .");
    // Radius 3 around x = 1 hits up to x = 3. The push begins at the first cell beyond, directed
    // away from the center, and halves from 0.02 to 0.01 one cell further.
    test.Start<ExplosionAction>(test.game,
                                ExplosionAction::ExplosionSettings{.position = {1, 0}, .radius = 3});
    test.RunToEnd();
    EXPECT_EQ(test.At(3, 0).offsetPosition, engine::Vec3(0));
    EXPECT_EQ(test.At(4, 0).offsetPosition, engine::Vec3(0.02f, 0, 0));
    EXPECT_EQ(test.At(5, 0).offsetPosition, engine::Vec3(0.01f, 0, 0));
}

TEST(CrossExplosionAction, HitsItsOwnCellFirst) {
    EffectBoard test(". . . .\n"
                     ". . . .\n"
                     ". . . .\n"
                     ". . . .");
    test.game.CreateRockBlocker(test.At(1, 0), {.itemLevel = 1});
    test.Start<CrossExplosionAction>(
        CrossExplosionAction::Parameters{.startPosition = {1, 1}, .game = &test.game});
    test.RunToEnd();
    // The cross starts at step 1 rather than 0, and its four neighbours follow one step later.
    // Diagonal cells are left out.
    EXPECT_EQ(test.HitTimes(Ring), "- - - -\n"
                                   "- 2 - -\n"
                                   "2 1 2 -\n"
                                   "- 2 - -\n");
    EXPECT_EQ(test.At(1, 0).TotalBlockerLevel(), 1);
    EXPECT_EQ(test.LockedCells(), 0);
}

} // namespace
} // namespace ZVMatch3
