/*
 * Drives the actions that delay a piece's removal and reads the piece, the locks on its cell and
 * the number of running actions after a known time. The fixture puts an action into the board's
 * manager and steps it by hand in tenths of a second, so durations in the shared settings decide
 * what a step shows. The last test plays a whole board by frames instead, since it also looks at
 * the pieces that fall once the match is gone.
 */
#include <gtest/gtest.h>

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/played_board.h"

namespace ZVMatch3 {
namespace {

struct DestroyActionsTest : testing::Test {
    TestBoard test{"R\n"
                   "h"};
    Match3Settings& settings = Match3Settings::Instance();
    ActionManager& actions = test.board.actionManager;
    Chip* chip = test.ChipAt(0, 1);
    Slot& slot = test.At(0, 1);

    DestroyActionsTest() {
        // The settings are one shared instance, so each test begins from default values whatever
        // was set before it.
        settings.destroyActionSettings = settings.destroyActionSettingsRocket = {};
        settings.destroyAfterSettings = settings.destroyIslandBlinkSettings = {};
        test.app.clock.deltaTime = 0.1f;
    }
    template <class Action, class... Arguments>
    void Start(Arguments&&... arguments) {
        auto action = std::make_shared<Action>();
        action->Init(std::forward<Arguments>(arguments)...);
        actions.AddAction(action);
    }
    void Steps(int count) {
        for (; count > 0; count--) {
            test.board.currentDeltaTime = 0.1f;
            actions.OnUpdate(0.1f);
        }
    }
};

// No step is made here: with a duration of zero the action has to finish inside AddAction and give
// its lock back there.
TEST_F(DestroyActionsTest, WithoutADurationAPieceGoesAtOnce) {
    Start<DestroyChipAction>(DestroyChipAction::InitArguments{chip, &slot, nullptr});
    EXPECT_TRUE(chip->isRemovedFromGame);
    EXPECT_EQ(actions.ActionCount(), 0);
    EXPECT_EQ(slot.LockCount(), 0);
}

TEST_F(DestroyActionsTest, TheCellIsFreeWhileThePieceStillVanishes) {
    settings.destroyActionSettings = {
        .duration = 0.4f, .holdGravityOnChip = true, .holdGravityDuration = 0.15f};
    // The piece leaves its cell first, so the gravity hold read below comes from the action and
    // not from a piece lying there.
    chip->RemoveFromSlot();
    Start<DestroyChipAction>(DestroyChipAction::InitArguments{chip, &slot, nullptr});
    EXPECT_TRUE(slot.IsSlotGravitySuspended());
    // Two steps are 0.2 s, past the hold of 0.15 but short of the duration of 0.4; four more make
    // 0.6.
    Steps(2);
    EXPECT_FALSE(slot.IsSlotGravitySuspended());
    EXPECT_FALSE(chip->isRemovedFromGame);
    Steps(4);
    EXPECT_TRUE(chip->isRemovedFromGame);
}

TEST_F(DestroyActionsTest, RocketsMayHaveAWayOfTheirOwn) {
    settings.destroyActionSettingsRocket.duration = 100;
    auto byRocket = std::make_shared<SlotDestroyParams>();
    byRocket->isHitByBomb = true;
    byRocket->bombType = ChipType::VerticalRocket;
    // The order matters: the round with false ends at once and leaves the manager empty, while the
    // 100 s action of the other round would still be counted.
    for (bool useRocketDestroySettings : {false, true}) {
        settings.destroyActionSettings.useRocketDestroySettings = useRocketDestroySettings;
        Start<DestroyChipAction>(DestroyChipAction::InitArguments{chip, &slot, byRocket});
        EXPECT_EQ(actions.ActionCount(), useRocketDestroySettings ? 1 : 0);
    }
}

TEST_F(DestroyActionsTest, APowerupThatWaitsCannotBeTouched) {
    Slot& rocketSlot = test.At(0, 0);
    settings.destroyAfterSettings = {.dulationToHold = 100, .durationToHoldMax = 100};
    Start<DestroyAfterAction>(DestroyAfterAction::InitArguments{
        &test.game, std::make_shared<SlotDestroyParams>(), &rocketSlot, test.ChipAt(0, 0), 0.3f});
    EXPECT_TRUE(rocketSlot.IsSlotMatchingSuspended() && rocketSlot.IsDestroySuspended() &&
                rocketSlot.IsSlotTouchingSuspended() && rocketSlot.IsSlotSwipingSuspended());
    Steps(1);
    EXPECT_EQ(actions.ActionCount(), 1);
    Steps(4);
    EXPECT_EQ(test.ChipAt(0, 0), nullptr) << "it has fired";
}

// Play tests run much faster than the clock, but these last as long as for the player.
TEST(DestroyMatchingIslandBlinkAction, HoldsAMatchByTheFramesTime) {
    PlayedBoard test("G O Y O\n"
                     "R R R Y\n"
                     "P P B P",
                     {10, {{.collectCount = 100}}}, {.timeScale = 10000, .isHudDissabled = true});
    Match3Settings::Instance().destroyIslandBlinkSettings = {.dulationToHold = 0.2f, .useBlink = true};
    // At 60 frames a second the hold of 0.2 s lasts 12 frames, so the reds still lie there after
    // 10 and are gone after 20.
    test.Frames(10);
    EXPECT_EQ(BoardText(test.game), "G O Y O\nR R R Y\nP P B P\n");
    EXPECT_TRUE(test.At(1, 1).IsDestroySuspended());
    test.Frames(10);
    EXPECT_EQ(BoardText(test.game), ". . . O\nG O Y Y\nP P B P\n");
}

} // namespace
} // namespace ZVMatch3
