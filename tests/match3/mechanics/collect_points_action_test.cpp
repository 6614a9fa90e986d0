/*
 * Checks how many points pop up for blockers, matches and power-ups, where they appear, and when
 * they reach the score. The tests call the static hooks of CollectPointsAction directly and read
 * the views on the scene with PoppedUp, which then lets the actions run out. The score therefore
 * changes during that call and not when the hook is called. The settings are shared, so the
 * fixture sets them anew before a test starts.
 */
#include <gmock/gmock.h>

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/collect_points_action.h"
#include "match3/seen_board.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

struct CollectPointsActionTest : testing::Test {
    // Row 1 is the one that DestroyRow reports; the rocket at (0, 0) and the blue chip at (1, 0)
    // serve the tests of single cells.
    SeenBoard test{"R R R G G\n"
                   "h B P Y Y"};
    CollectPointsActionSettings& settings = Match3Settings::Instance().collectPointsActionSettings;

    CollectPointsActionTest() {
        settings = {.enabled = true, .enableForPowerupCreate = true, .enableForPowerupBlow = true};
        // The texts are read from views of this pool.
        test.AddPool<SeenTransform>(PieceType::PointsDisplay);
    }
    // What has popped up since the last call, and where: "60 at 1 2".
    std::vector<std::string> PoppedUp() {
        std::vector<std::string> texts;
        for (const auto& view : test.scene.AllInChildren<SeenTransform>()) {
            // Taking off the centre of cell (0, 0) turns a position into cell numbers, as cells
            // are one unit wide.
            const engine::Vec3 cell = view->LocalPosition() - test.game.LocalPositionOfCenter({0, 0});
            texts.push_back(fmt::format("{} at {} {}", view->text, cell.x, cell.y));
        }
        // Four seconds end the actions that show the points, so their score is added and the next
        // call doesn't find the same views. The texts have to be read before this.
        for (int i = 0; i < 4; i++) test.board.actionManager.OnUpdate(1);
        return texts;
    }
    // Reports the first three cells of row 1 as a match, or all five with a power-up made at (3,
    // 1). The chips stay where they are, so a test can call it again and again.
    void DestroyRow(ItemColor goalColor, int matchesOfMove, bool isCreatingPowerup) {
        GoalsDefinition goals{10, {{.chipType = ChipType::Chip, .itemColor = goalColor, .collectCount = 5}}};
        LevelDefinition level;
        level.goals = goals;
        test.game.goals.Init(level, test.game);
        // Stands for how many matches the current move has made so far.
        test.board.matchesInBoard.matchesCount = matchesOfMove;
        DestroyIslandArguments island{.game = &test.game};
        for (int x = 0; x < (isCreatingPowerup ? 5 : 3); x++) island.allSlots.push_back(&test.At(x, 1));
        if (isCreatingPowerup) island.slotWherePowerupIsCreated = &test.At(3, 1);
        CollectPointsAction::OnIslandDestroy(island);
    }
};

// The second call has the same parameters, which already note their points, and a null slot is
// passed over. So four calls give a single 30, and it reaches the score only when its display has
// run.
TEST_F(CollectPointsActionTest, ABlockerCountsOnceAndWhenItIsSeen) {
    auto params = std::make_shared<SlotDestroyParams>();
    CollectPointsAction::OnBlockerDestroy(&test.At(1, 0), params);
    CollectPointsAction::OnBlockerDestroy(&test.At(1, 0), params);
    CollectPointsAction::OnBlockerDestroy(nullptr, params);
    params->chipBlockersDestroyed = 1;
    CollectPointsAction::OnSlotDestroy(test.At(1, 0), params); // has had its points
    EXPECT_EQ(test.board.userScore, 0);
    EXPECT_THAT(PoppedUp(), ElementsAre("30 at 1 0"));
    EXPECT_EQ(test.board.userScore, 30);
    EXPECT_EQ(test.board.actionManager.ActionCount(), 0);

    // Here a real hit on the ice leads to the points, instead of a direct call.
    test.game.AddIceToSlot(test.At(1, 0), 1);
    test.At(1, 0).OnDestroySlot(std::make_shared<SlotDestroyParams>());
    EXPECT_THAT(PoppedUp(), ElementsAre("60 at 1 0"));
    params->scoreAdded = 0;
    settings.enabled = false;
    CollectPointsAction::OnSlotDestroy(test.At(1, 0), params);
    EXPECT_THAT(PoppedUp(), ElementsAre());
}

// With the HUD off an action still runs just as long: alive after one second, gone after PoppedUp.
// The score is 30 after the seen round and must stay 30 after the unseen one, where counting would
// make it 60.
TEST_F(CollectPointsActionTest, UnseenTheyTakeTheSameTimeAndDontCount) {
    for (bool isSeen : {true, false}) {
        test.game.initParams->isHudDissabled = !isSeen;
        CollectPointsAction::OnBlockerDestroy(&test.At(1, 0), std::make_shared<SlotDestroyParams>());
        test.board.actionManager.OnUpdate(1);
        EXPECT_EQ(test.board.actionManager.ActionCount(), 1);
        PoppedUp();
        EXPECT_EQ(test.board.actionManager.ActionCount(), 0);
        EXPECT_EQ(test.board.userScore, 30);
    }
}

// Three cells as the second match of a move show 120 on the middle cell. Five cells that make a
// power-up show 500 on the cell where it appears.
TEST_F(CollectPointsActionTest, AMatchCountsMoreTheLongerTheMoveGoesOn) {
    DestroyRow(ItemColor::Orange, 2, false);
    EXPECT_THAT(PoppedUp(), ElementsAre("120 at 1 1"));
    DestroyRow(ItemColor::Orange, 1, true);
    EXPECT_THAT(PoppedUp(), ElementsAre("500 at 3 1"));
    settings.enableForPowerupCreate = false;
    DestroyRow(ItemColor::Orange, 1, true);
    EXPECT_THAT(PoppedUp(), ElementsAre());
    // Cells 3 and 4 hold the green chips that the goal asks for, and show 60 each in spite of the
    // 9 matches. The red ones show nothing, as points for making a power-up are still off.
    DestroyRow(ItemColor::Green, 9, true); // pieces of goals stand for themselves
    EXPECT_THAT(PoppedUp(), ElementsAre("60 at 3 1", "60 at 4 1"));
}

// A rocket set off by a bomb shows its 600 even with enableForPowerupBlow off; one that the player
// tapped shows them only with it on.
TEST_F(CollectPointsActionTest, APowerupCountsUnlessItWasTheMove) {
    struct Case {
        SlotDestroyParams params;
        bool isEnabledForMove;
        std::vector<std::string> expected;
    };
    Chip& rocket = *test.ChipAt(0, 0);
    test.board.matchesInBoard.matchesCount = 7;
    for (const Case& each : {Case{{.isHitByBomb = true}, false, {"600 at 0 0"}},
                             {{.isFromTap = true}, true, {"600 at 0 0"}},
                             {{.isFromTap = true}, false, {}}}) {
        settings.enableForPowerupBlow = each.isEnabledForMove;
        // Copies the parameters for each case, so points noted in one don't reach the table.
        CollectPointsAction::OnChipDestroy(rocket, std::make_shared<SlotDestroyParams>(each.params));
        EXPECT_EQ(PoppedUp(), each.expected);
    }
}

} // namespace
} // namespace ZVMatch3
