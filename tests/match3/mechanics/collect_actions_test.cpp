/*
 * Checks when collected coins, pieces and extra moves count, and what is seen until then. The
 * fixture sets short, known durations, starts an action and passes time in small steps, so that a
 * test can look just before and just after the moment of landing. The last test plays a real swap
 * instead, to see that the win waits for the flight.
 */
#include <gtest/gtest.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/collect_coin_action.h"
#include "match3/mechanics/collect_goal_action.h"
#include "match3/played_board.h"
#include "match3/seen_board.h"

namespace ZVMatch3 {
namespace {

struct CollectActionsTest : testing::Test {
    SeenBoard test{"R G B"};
    Match3Board& board = test.board;
    // Refers to the shared settings, so what a test changes here is seen by the actions, and by
    // later tests until it is set again.
    CollectGoalActionSettings& settings = Match3Settings::Instance().collectGoalSettings;

    CollectActionsTest() {
        // Assigning the whole struct also puts the fields not named here back to their defaults,
        // such as the travelSpeed that a test below changes.
        settings = {.travelDuration = 0.6f,
                    .scaleUpScale = 2,
                    .scaleUpDuration = 0.2f,
                    .distanceWithBomb = 0.5f,
                    .bombDuration = 0.2f};
    }
    template <class Action, class Arguments>
    void Start(const Arguments& arguments) {
        auto action = std::make_shared<Action>();
        action->Init(arguments);
        board.actionManager.AddAction(action);
    }
    // Goes on in steps of 0.02. The 0.001 taken off keeps rounding from adding a step: 0.3 seconds
    // are 15 steps.
    void Pass(float seconds) {
        for (float time = 0; time < seconds - 0.001f; time += 0.02f) board.actionManager.OnUpdate(0.02f);
    }
};

TEST_F(CollectActionsTest, ACoinCountsWhenItLandsAndIsSeenOnTheWay) {
    // The unseen round comes first, as the pool stays with the board once it has been added.
    for (bool isSeen : {false, true}) {
        SCOPED_TRACE(isSeen);
        board.currentCoins = 0;
        if (isSeen) test.AddPool<SeenTransform>(PieceType::Coin);
        Start<CollectCoinAction>(CollectCoinAction::InitArguments{&test.game, &test.At(0, 0), 0.1f});
        EXPECT_TRUE(test.At(0, 0).IsSlotGravitySuspended());
        Pass(0.3f);
        EXPECT_FALSE(test.At(0, 0).IsSlotGravitySuspended()); // others may fall in while it flies
        EXPECT_EQ(test.scene.AllInChildren<SeenTransform>().size(), isSeen);
        // Now at 0.8 seconds the coin is still on its way; the next 0.2 bring it home.
        Pass(0.5f);
        EXPECT_EQ(board.currentCoins, 0);
        Pass(0.2f);
        EXPECT_EQ(board.currentCoins, 1);
        EXPECT_EQ(board.actionManager.ActionCount(), 0);
        EXPECT_TRUE(test.scene.AllInChildren<SeenTransform>().empty());
    }
}

// The blast at (1, 0) pushes the chip at (2, 0) to the right before it turns to its goal.
TEST_F(CollectActionsTest, AHitPushesAPieceAwayBeforeItFliesToItsGoal) {
    struct Screen : engine::Component, BoardScreen {
        std::optional<engine::Vec3> GoalPosition(const GoalBase*) const override { return {{3, 4, 5}}; }
    } screen;
    test.game.gameScreen = &screen;
    SeenTransform& view = *test.scene.Add<SeenTransform>();
    Chip& chip = *test.ChipAt(2, 0);
    chip.Add(&view);
    view.SetLocalPosition(test.At(2, 0).LocalPositionOfCenter());
    Start<CollectGoalAction>(CollectGoalAction::CollectGoalParams{.chip = &chip,
                                                                  .game = &test.game,
                                                                  .chipSlot = &test.At(2, 0),
                                                                  .isExplosion = true,
                                                                  .explosionCentre = {1, 0}});
    EXPECT_EQ(chip.slot, nullptr);

    float furthest = 0;
    // Looks before each step, from 0 to 0.20 seconds, which covers the bombDuration of 0.2. The
    // greatest x is kept because the piece may already have turned back.
    for (int i = 0; i < 11; i++, Pass(0.02f)) furthest = std::max(furthest, view.LocalPosition().x);
    // The piece starts at x = 1, the centre of its cell, and distanceWithBomb adds 0.5.
    EXPECT_NEAR(furthest, 1.5f, 0.01f);
    EXPECT_EQ(view.scale, engine::Vec3(2, 2, 1));
    Pass(0.6f);
    // The screen answers a z of 5, yet the piece ends at 0: only x and y are taken from the goal.
    EXPECT_LT(glm::distance(view.LocalPosition(), engine::Vec3(3, 4, 0)), 0.001f);
    Pass(0.1f);
    EXPECT_TRUE(chip.isRemovedFromGame);
    EXPECT_TRUE(chip.behaviours.empty());
}

TEST_F(CollectActionsTest, WhatHasNoPlaceAndNoCounterStillCounts) {
    // At this speed a distance of 1 would take 1000 seconds, so moves that arrive within one
    // second show that the speed has no say without a place to start from.
    settings.travelSpeed = 0.001f;
    Start<CollectGoalAction>(
        CollectGoalAction::CollectGoalParams{.game = &test.game, .collectMoreMovesCount = 3});
    // Scaling up and travelling take 0.2 + 0.6 = 0.8 seconds, which lies between the two checks at
    // 0.7 and 1.0.
    Pass(0.7f);
    EXPECT_EQ(board.TotalAdditionalMoves(), 0);
    Pass(0.3f);
    EXPECT_EQ(board.TotalAdditionalMoves(), 3);
}

TEST(CollectGoalAction, TheGameIsWonWhenTheLastPieceHasLanded) {
    PlayedBoard test("R G B Y\n"
                     "G R Y B\n"
                     "R B R P",
                     {10, {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 3}}});
    // Made long so that the 90 frames below end while the pieces are still in the air.
    Match3Settings::Instance().collectGoalSettings.travelDuration = 2;
    // Brings the red chip down between two others, so the bottom row becomes R R R P and meets the
    // goal of three.
    ASSERT_TRUE(test.Swap({1, 1}, {1, 0}));
    test.Frames(90);
    EXPECT_FALSE(test.game.goals.IsAllGoalsComplete());
    EXPECT_EQ(test.screen.won, 0);
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(test.screen.won, 1);
}

} // namespace
} // namespace ZVMatch3
