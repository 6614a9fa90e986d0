/*
 * Fires rockets on small boards and reads back which cells were hit and when, in units that each
 * test chooses. Tune sets the speed, from which the expected times follow: at 10 cells a second a
 * cell takes 0.1 s. Most tests also check that no lock is left once the flight is over, since a
 * cell locked by a rocket has to be given back. One test gives the rockets bolts to carry and
 * watches when these are removed.
 */
#include <gtest/gtest.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/effect_board.h"
#include "match3/mechanics/rocket_actions.h"

namespace ZVMatch3 {
namespace {

struct RocketActions : testing::Test {
    // Replaces all of the rocket settings, so other values have to be set after it. Equal ends pin
    // the speed.
    static void Tune(float speed) {
        Match3Settings::Instance().flyRocketPieceSettings = {.speedRange = {speed, speed}};
    }
};

// Only notes its removal, as it belongs to the test and is looked at afterwards.
struct Bolt : engine::Component, LightingBolt {
    explicit Bolt(IntVector2 from, IntVector2 to) {
        isSlotPositionsSet = true;
        startSlotPosition = from;
        endSlotPosition = to;
    }
    void RemoveFromGame() override { isRemoved = true; }
    bool isRemoved = false;
};

TEST_F(RocketActions, ClearsItsLineAcrossHolesUntilAPickupStopsIt) {
    EffectBoard test("R R R R R R R R\n"
                     "R k R h R # R R");
    Tune(10);
    Match3Settings::Instance().flyRocketPieceSettings.additionalTimeToKeepLock = 0.1f;
    Chip* rocket = test.ChipAt(3, 0);
    test.Start<FlyLineRocketAction>(FlyLineRocketAction::Params{
        .bombChip = rocket, .game = &test.game, .position = {3, 0}, .prelock = true});
    EXPECT_TRUE(rocket->isRemovedFromGame);
    // Eight cells less the hole. The cell at x 0 is locked too, although the pickup at x 1 keeps
    // the rocket from reaching it.
    EXPECT_EQ(test.LockedCells(), 7);
    EXPECT_NEAR(test.RunToEnd(), 0.9f, 0.06f) << "it flies well beyond the edge";
    // Tenths of a second, so each number is the distance from x 3. The hole at x 5 is not hit but
    // still takes its time: x 6 is reached at 3.
    EXPECT_EQ(test.HitTimes(0.1f), "- - - - - - - -\n"
                                   "- 2 1 0 1 # 3 4\n");
    EXPECT_EQ(test.LockedCells(), 0);
}

TEST_F(RocketActions, ACrossStartsItsLinesOneAfterAnother) {
    struct Case {
        FlyCrossRocketAction::FlyParams cross;
        const char* hitTimes;
    };
    // Locking all cells beforehand must not change the times. In units of 0.05 s the middle column
    // goes at 0, its neighbours at 1, the middle row at 6 and its neighbours at 7, so "1,7" is a
    // cell hit by a column and then by a row. From the corner {0, 4} one column and one row fall
    // outside the board and are left out.
    for (bool prelockAll : {false, true})
        for (const Case& each : {Case{{.originPosition = {2, 2}, .rows = 3, .columns = 3},
                                      "- 1 0 1 -\n"
                                      "7 1,7 0,7 1,7 7\n"
                                      "6 1,6 0,6 1,6 6\n"
                                      "7 1,7 0,7 1,7 7\n"
                                      "- 1 0 1 -\n"},
                                 {{.originPosition = {0, 4}, .rows = 3, .columns = 3},
                                  "0,6 1,6 6 6 6\n"
                                  "0,7 1,7 7 7 7\n"
                                  "0 1 - - -\n"
                                  "0 1 - - -\n"
                                  "0 1 - - -\n"}}) {
            EffectBoard test(". . . . .\n. . . . .\n. . . . .\n. . . . .\n. . . . .");
            // Fast enough that the flight itself does not show in the times, only the delays
            // between the lines.
            Tune(1000);
            FlyCrossRocketAction::FlyParams cross = each.cross;
            cross.game = &test.game;
            cross.prelockAll = prelockAll;
            cross.useDelayBetweenRowsAndColumns = true;
            test.Start<FlyCrossRocketAction>(cross);
            test.RunToEnd();
            EXPECT_EQ(test.HitTimes(0.05f), each.hitTimes);
            EXPECT_EQ(test.LockedCells(), 0);
        }
}

TEST_F(RocketActions, OneThatMeetsAnotherAlongItsLineFiresItAcross) {
    EffectBoard test("R R R R\n"
                     "R R R R\n"
                     "h R h R");
    Tune(10);
    // The second rocket is horizontal as well, yet column 2 is cleared: fired along the same row,
    // it would have left the two pieces above it.
    test.At(0, 0).OnDestroySlot(std::make_shared<SlotDestroyParams>());
    test.RunToEnd();
    EXPECT_EQ(BoardText(test.game), "R R . R\n"
                                    "R R . R\n"
                                    ". . . .\n");
}

TEST_F(RocketActions, WithoutSpeedTheyClearTheirLinesAtOnce) {
    EffectBoard test("R R v R\n"
                     "R R R R\n"
                     "R R R R");
    // At no speed a flight would never arrive, so the whole column is hit in the first moment.
    Tune(0);
    test.Start<FlyLineRocketAction>(FlyLineRocketAction::Params{.bombChip = test.ChipAt(2, 2),
                                                                .game = &test.game,
                                                                .position = {2, 2},
                                                                .rocketType = ChipType::VerticalRocket});
    test.Run(0.02f);
    EXPECT_EQ(test.Hits(), "- - 0 -\n"
                           "- - 0 -\n"
                           "- - 0 -\n");
    // Neither count can be negative, so a sum of 0 means that both are 0.
    EXPECT_EQ(test.board.actionManager.ActionCount() + test.LockedCells(), 0);
}

// The input clears what a move has left of its preview right after the move's first step.
TEST_F(RocketActions, CarryTheBoltsOfThePreviewAsFarAsTheirCells) {
    EffectBoard test(". . .\n. . .\n. . .");
    Tune(10);
    Bolt bolt({1, 1}, {2, 1});
    auto preview = std::make_shared<InputAffectorExport>();
    preview->affectorExports.push_back({&test.At(1, 1), {&bolt}});
    test.Start<FlyCrossRocketAction>(FlyCrossRocketAction::FlyParams{
        .game = &test.game, .originPosition = {1, 1}, .prelockAll = true, .affectorExport = preview});
    // The action has taken the bolts over by now, so clearing the preview must not remove them.
    preview->Clear();
    // The bolt ends one cell away, 0.1 s at this speed: it is still there at 0.05 s and gone by
    // 0.15 s.
    test.Run(0.05f);
    EXPECT_FALSE(bolt.isRemoved);
    test.Run(0.1f);
    EXPECT_TRUE(bolt.isRemoved);
}

} // namespace
} // namespace ZVMatch3
