/*
 * Checks how goals are counted and found, how those of several boards add up to a stage, and which
 * cells are worth hitting. GoalsTest builds a board from text, links its gravity and then
 * initialises game.goals from a level, so that counts are taken from a finished board. Recorded
 * cell scores are zero until FillSlotData has run. The missile tests get a list of equally good
 * cells, which the helpers reduce to one position, with (-1, -1) for none or a tie.
 */
#include <gtest/gtest.h>

#include "core/player/player_data.h"
#include "match3/board/goals/multi_level_goals.h"
#include "match3/board_text.h"

namespace ZVMatch3 {

struct GoalsTest : TestBoard {
    explicit GoalsTest(std::string_view text, std::vector<GoalConfig> configs) : TestBoard(text) {
        ConnectGravity();
        level.goals.goals = std::move(configs);
        goals.Init(level, game);
    }
    // What destroying the cell brings.
    ActionScore ScoreOf(int x, int y, bool includeNeighbours = false) {
        return goals.ActionScoreForDestroyingSlot(&At(x, y), false, includeNeighbours);
    }
    void AddBox(int x, int y, int boxLevel) { game.AddBoxToSlot(At(x, y), {.boxLevel = boxLevel}); }

    LevelDefinition level;
    Match3Goals& goals = game.goals;
};

const GoalConfig AllRed{.itemColor = ItemColor::Red};

TEST(Goals, EverythingThatIsThereAtTheStart) {
    GoalsTest test("R R R R R R\n"
                   "R R R R R R\n"
                   "G R R R R R",
                   {AllRed});
    GoalBase& goal = *test.goals.goals.front();
    // Without a collectCount the goal takes what lies on the board: 18 cells less the one green.
    EXPECT_EQ(goal.CountAtStart(), 17);
    for (int i = 0; i < 17; i++) {
        EXPECT_FALSE(test.goals.IsAllGoalsComplete());
        EXPECT_EQ(test.goals.GetActiveGoal({ChipType::Chip, ItemColor::Red}), &goal);
        test.goals.OnPickupGoal(&goal);
    }
    EXPECT_TRUE(test.goals.IsAllGoalsComplete());
    EXPECT_EQ(test.goals.GetActiveGoal({ChipType::Chip, ItemColor::Red}), nullptr);
    test.goals.OnPickupGoal(&goal);
    // A surplus pickup isn't refused but takes the count below 0.
    EXPECT_EQ(goal.RemainingCount(), -1);
    test.goals.OnPickupGoal(nullptr);
}

TEST(Goals, CountWhatIsStillToFallIn) {
    GoalsTest test("f R f", {});
    test.level.extraFallingElements.fallingElementsList.resize(4);
    test.level.goals.goals = {{.chipType = ChipType::FallingGingerbreadMan}};
    // The fixture's goals were initialised before the level was changed, so a fresh object reads
    // it: 2 on the board plus 4 still to come.
    Match3Goals goals;
    goals.Init(test.level, test.game);
    EXPECT_EQ(goals.goals.front()->CountAtStart(), 6);
}

TEST(Goals, AreFoundByKindAndForSomeByColor) {
    GoalsTest test("R",
                   {{.itemColor = ItemColor::Red, .collectCount = 1},
                    {.chipType = ChipType::Box, .itemColor = ItemColor::Red, .collectCount = 1},
                    {.chipType = ChipType::MonsterBlocker, .itemColor = ItemColor::Blue, .collectCount = 1},
                    {.itemColor = ItemColor::AnyColor, .collectCount = 1}});
    auto indexFor = [&](ChipType type, ItemColor color) {
        for (size_t i = 0; i < test.goals.goals.size(); i++)
            if (test.goals.goals[i].get() == test.goals.GetActiveGoal({type, color})) return int(i);
        return -1;
    };
    // A plain red finds its own goal, and green the one for any colour. A box is found whatever
    // colour is asked for, a monster only by its own.
    EXPECT_EQ(indexFor(ChipType::Chip, ItemColor::Red), 0);
    EXPECT_EQ(indexFor(ChipType::Chip, ItemColor::Green), 3);
    EXPECT_EQ(indexFor(ChipType::Box, ItemColor::Green), 1);
    EXPECT_EQ(indexFor(ChipType::MonsterBlocker, ItemColor::Blue), 2);
    EXPECT_EQ(indexFor(ChipType::MonsterBlocker, ItemColor::Red), -1);
    EXPECT_EQ(indexFor(ChipType::BunnyChip, ItemColor::Red), -1);
}

TEST(StageGoals, AddUpOverItsBoards) {
    const GoalConfig red{.itemColor = ItemColor::Red, .collectCount = 15};
    const GoalConfig box{.chipType = ChipType::Box, .collectCount = 2};
    GoalsTest first("R", {red}), second("R", {box, red});
    MultiLevelGoals stage;
    stage.Add(first.goals);
    stage.Add(second.goals);
    ASSERT_EQ(stage.GetActiveGoals().size(), 2u);
    // Equal goals of different boards are merged, 15 + 15 = 30, and stand in the order in which
    // they are first met.
    EXPECT_EQ(stage.GetActiveGoals()[0]->RemainingCount(), 30);
    EXPECT_EQ(stage.GetActiveGoals()[1]->RemainingCount(), 2);
    for (int i = 0; i < 2; i++) second.goals.OnPickupGoal(second.goals.goals[0].get());
    EXPECT_EQ(stage.GetActiveGoals().size(), 1u);
    // Set after Add and still seen in the total: the stage reads the boards live, so they must
    // exist as long as it asks them.
    first.goals.goalsDefinition.movesCount = 20;
    EXPECT_EQ(stage.TotalMovesCount(), 20);
    stage.ForgetBoards(); // they are asked no more
    EXPECT_EQ(stage.TotalMovesCount(), 0);
    EXPECT_TRUE(stage.GetActiveGoals().empty());
}

TEST(StageGoals, GiveSomePlayersFewerMoves) {
    struct Case {
        int playerLevel, firstBoard, secondBoard, moves;
    };
    // From level 15 to 200 the stage loses giam_movecount moves once, not once a board: 20 + 15 -
    // 5 = 30. One move is the least, as 3 + 2 - 5 would be 0.
    const Case cases[] = {{14, 20, 15, 35},  {15, 20, 15, 30}, {200, 20, 15, 30},
                          {201, 20, 15, 35}, {15, 3, 2, 1},    {15, 20, 0, 15}};
    engine::App app;
    for (const Case& each : cases) {
        game::PlayerData& player = game::PlayerData::Current();
        player.match3Data.level = each.playerLevel;
        player.giam_movecount = 5;
        Match3Goals first, second;
        first.goalsDefinition.movesCount = each.firstBoard;
        second.goalsDefinition.movesCount = each.secondBoard;
        MultiLevelGoals stage;
        stage.Add(first);
        if (each.secondBoard > 0) stage.Add(second);
        EXPECT_EQ(stage.TotalMovesCount(), each.moves) << "level " << each.playerLevel;
    }
}

// ---- what cells are worth

TEST(SlotScores, SeeGoalsObstaclesAndWhatASwapBrings) {
    GoalsTest test("R B G\n"
                   "B B G",
                   {AllRed, {.chipType = ChipType::Box, .collectCount = 5}});
    test.AddBox(2, 0, 2);
    EXPECT_EQ(test.ScoreOf(0, 1), ActionScore{}) << "before the records are filled";
    test.goals.FillSlotData(test.game);
    EXPECT_EQ(test.ScoreOf(0, 1), (ActionScore{.goalsCount = 1}));
    EXPECT_EQ(test.ScoreOf(0, 0), ActionScore{});
    EXPECT_EQ(test.ScoreOf(2, 0), (ActionScore{.goalsCount = 1, .obstaclesDestroyed = 1}));
    EXPECT_EQ(test.ScoreOf(1, 0), ActionScore{});
    EXPECT_EQ(test.ScoreOf(1, 0, true), (ActionScore{.goalsCount = 1, .obstaclesDestroyed = 1}))
        << "a match beside a box breaks it";
    EXPECT_TRUE(test.goals.IsDestroyingSlotCompleatingAGoal(&test.At(1, 0), true));
    EXPECT_FALSE(test.goals.IsDestroyingSlotCompleatingAGoal(&test.At(1, 0), false));
    EXPECT_EQ(test.goals.FreshActionScoreForDestroyingSlot(&test.At(2, 0)),
              (ActionScore{.goalsCount = 1, .obstaclesDestroyed = 2}));

    Slot &red = test.At(0, 1), &blue = test.At(0, 0);
    // Scores the cell given first as if the pieces had changed places: the lower cell then holds
    // the red and brings a goal, while the upper one holds the blue and brings none.
    EXPECT_EQ(test.goals.ActionScoreForDestroyingSwitchingSlots(&blue, &red, false, false).goalsCount, 1);
    EXPECT_EQ(test.goals.ActionScoreForDestroyingSwitchingSlots(&red, &blue, false, false).goalsCount, 0);
}

// The best targets one after the other, each claimed by the missile before.
std::vector<IntVector2> Targets(GoalsTest& test, int count) {
    LockContainer locks;
    std::vector<IntVector2> targets;
    for (int i = 0; i < count; i++) {
        const auto& best = test.goals.BestSlotsForSeekingMissle(test.game, test.At(0, 0));
        targets.push_back(best.size() == 1 ? best.front()->position : IntVector2{-1, -1});
        // Stops after the placeholder is stored, so a last (-1, -1) can show that nothing was
        // left.
        if (best.empty()) break;
        locks.NewLock({.isAboutToBeDestroyed = true})->LockSlot(best.front());
    }
    return targets;
}

TEST(MissileTargets, ClearTheWayOfAFallingPickupFromItsTop) {
    // Targets go down from the f at y = 6: the pieces at 5, 4 and 3, then the box at 2, which is
    // chosen again although already claimed.
    GoalsTest test("f\nR\nG\nB\n.\nR\nR", {{.chipType = ChipType::FallingGingerbreadMan, .collectCount = 1}});
    test.AddBox(0, 2, 1);
    // Then the box is the last thing there is to hit.
    EXPECT_EQ(Targets(test, 6), (std::vector<IntVector2>{{0, 5}, {0, 4}, {0, 3}, {0, 2}, {0, 2}, {0, 2}}));
}

TEST(MissileTargets, LeaveABoxAloneThatBreaksAnyway) {
    GoalsTest test("G G G", {{.chipType = ChipType::Box, .collectCount = 3}});
    test.AddBox(1, 0, 1);
    test.AddBox(2, 0, 2);
    LockContainer underWay;
    // One hit is under way to each box. It finishes level 1 but leaves level 2 with one to go, so
    // only (2, 0) still deserves a missile.
    underWay.NewLock({.isAboutToBeDestroyed = true})->LockSlots({&test.At(1, 0), &test.At(2, 0)});
    EXPECT_EQ(Targets(test, 1), (std::vector<IntVector2>{{2, 0}}));
}

TEST(MissileTargets, EndWithGravityThatLeadsInACircle) {
    GoalsTest test("R R\nf R", {{.chipType = ChipType::FallingGingerbreadMan, .collectCount = 1}});
    // The portal leads from (0, 0) up to (0, 1), and gravity leads back down, so the search must
    // stop after one round.
    test.At(0, 0).portalDestinationSlots = {&test.At(0, 1)};
    EXPECT_EQ(Targets(test, 1), (std::vector<IntVector2>{{0, 1}}));
}

TEST(MissileTargets, WithABombAreWhereItHitsMost) {
    GoalsTest test("G G G G G G R\n"
                   "G G G G G G G\n"
                   "G R R G G G G\n"
                   "G R G G G G G",
                   {AllRed});
    auto best = [&](int x, int y, ChipType carried) {
        const auto& slots = test.goals.BestSlotsForSeekingMissleWithChip(test.game, test.At(x, y), carried);
        return slots.size() == 1 ? slots.front()->position : IntVector2{-1, -1};
    };
    // A horizontal rocket gets two reds at y = 1, from (1, 1) as well as from (2, 1), and at most
    // one in another row.
    EXPECT_EQ(best(0, 0, ChipType::HorizontalRocket), (IntVector2{-1, -1})) << "two are as good";
    EXPECT_EQ(best(1, 1, ChipType::HorizontalRocket), (IntVector2{2, 1})) << "never where it starts";
    // The reds at (1, 1), (2, 1) and (1, 0) lie within a step of each other, diagonals included,
    // while the one at (6, 3) stands alone.
    EXPECT_EQ(test.goals.BestSlotsForSeekingMissleWithChip(test.game, test.At(0, 0), ChipType::Bomb).size(),
              3u);
}

TEST(MissileTargets, WithoutGoalsAreTheObstaclesOfTheLastLevelSeen) {
    GoalsTest test("G G G G", {});
    EXPECT_EQ(Targets(test, 1), (std::vector<IntVector2>{{-1, -1}}));
    test.AddBox(0, 0, 3);
    test.AddBox(1, 0, 1);
    test.AddBox(3, 0, 1);
    // Both boxes of level 1 are one hit from gone; the one of level 3, on the starting cell, isn't
    // listed.
    EXPECT_EQ(test.goals.BestSlotsForSeekingMissle(test.game, test.At(0, 0)),
              (std::vector<Slot*>{&test.At(1, 0), &test.At(3, 0)}));
}

} // namespace ZVMatch3
