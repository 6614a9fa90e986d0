/*
 * Sends levels through CloneLevelAndApplyChanges and goals through StageGoalsConfig, then checks
 * the values a stage would be played with. The clone gets its hint type and speed from the stage's
 * index, difficulty and number of plays, and loses a conveyor that cannot work, while the
 * definition passed in keeps its own. Goals for the same piece are merged as they are added.
 */
#include "core/inventory/zv_test.h"
#include "engine/assets.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/level_clone.h"
#include "match3/view/screen/stage_goals_config.h"
#include "match3_view/views_test.h"

// What becomes of a level on its way into a stage.

namespace ZVMatch3 {
namespace {

TEST_F(ViewsTest, HintsAdaptToThePlayer) {
    auto experiments =
        engine::Resources::Load<game::ExperimentDefinitionAssetStore>("ExperimentDefinitionAssetStore");
    // The adaptation depends on this property, so it is set as a default here and the cases don't
    // rest on what the asset holds.
    experiments->experimentsDefinition.defaultProperties.properties = {
        {.name = "adaptiveShowMatch", .dataType = ZVOptimize::NamedPropertyDataType::Bool, .boolVal = true}};
    Match3StagesDB stages;
    // 101 entries make index 100, the highest among the cases, valid.
    stages.stages.resize(101);
    stages.Loaded();

    constexpr auto Plain = SuggestMoveType::Normal, Helping = SuggestMoveType::GoodOnFirstAndLast2;
    constexpr auto Easy = Difficulty::Normal, Hard = Difficulty::Hard, Nightmare = Difficulty::Nightmare;
    struct Case {
        int index, timesPlayed;
        Difficulty difficulty;
        SuggestMoveType type;
        bool isChanged; // the speed
    };
    // Index 18 shows the effect of plays alone: at 0 it gets Helping and the new speed, at 2
    // neither. Likewise 29 and 40 are both Hard and unplayed, yet only 40 gets help.
    for (const Case& each : {Case{15, 0, Easy, Plain, false},
                             {16, 1, Easy, Plain, true},
                             {18, 0, Easy, Helping, true},
                             {18, 2, Easy, Plain, false},
                             {31, 0, Easy, Plain, true},
                             {32, 2, Easy, Helping, true},
                             {100, 3, Easy, Plain, true},
                             {29, 0, Hard, Plain, false},
                             {40, 0, Hard, Helping, true},
                             {40, 1, Nightmare, Plain, false}}) {
        Stage& stage = stages.stages[each.index];
        stage.difficulty_ = each.difficulty;
        stage.Model().timesPlayed = each.timesPlayed;
        const auto level = CloneLevelAndApplyChanges(LevelDefinition(), &stage);
        SCOPED_TRACE(testing::Message() << each.index << " played " << each.timesPlayed);
        EXPECT_EQ(level->suggestMoveType, each.type);
        // False only means that the setting is something other than FastMedium; which one isn't
        // compared.
        EXPECT_EQ(level->suggestMoveSetting == ShowPotentialMatchSetting::FastMedium, each.isChanged);
    }
}

// The editor plays levels that no file has held yet.
TEST_F(ViewsTest, LevelsAreMendedBeforePlay) {
    engine::LogCapture log;
    LevelDefinition drawn;
    drawn.size = {3, 1};
    drawn.EnsureSizeAndInit();
    for (SlotDefinition& slot : drawn.slots) {
        slot.isPartOfConveyor = true;
        slot.conveyorDirection = IntVector2::right;
        // The belt runs right through x = 0, 1 and 2, and the slot in the middle is the hole.
        slot.slotType = slot.position.x == 1 ? SlotType::Empty : SlotType::PlayingSpace;
    }
    // Mending needs no stage, so null is passed.
    const auto level = CloneLevelAndApplyChanges(drawn, nullptr);
    EXPECT_TRUE(level->GetConveyorBelts().conveyorBeltList.empty()) << "it leads over a hole";
    EXPECT_FALSE(drawn.GetConveyorBelts().conveyorBeltList.empty()) << "the drawing stays as it is";
}

TEST_F(ViewsTest, GoalsOfSeveralBoardsAreAddedUp) {
    StageGoalsConfig stage;
    for (int board = 0; board < 3; board++) stage.AddGoal({.itemColor = ItemColor::Red, .collectCount = 10});
    stage.AddGoal({.itemColor = ItemColor::Blue, .collectCount = 5});
    for (ItemColor color : {ItemColor::Red, ItemColor::Blue}) // no matter which: it isn't a plain piece
        stage.AddGoal({.chipType = ChipType::Box, .itemColor = color, .collectCount = 2});
    std::vector<int> counts;
    for (const GoalConfig& goal : stage.goals) counts.push_back(goal.collectCount);
    // Three boards of 10 red make 30, and the two box goals make 4 whatever their colours. Goals
    // keep the order in which they were first added.
    EXPECT_THAT(counts, testing::ElementsAre(30, 5, 4));
}

} // namespace
} // namespace ZVMatch3
