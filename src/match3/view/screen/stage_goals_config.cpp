/*
 * Adds up the goals of all levels of a stage into one list. Goals that want everything present at
 * the start get their number from a board created just for counting.
 */
#include "match3/view/screen/stage_goals_config.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/level_clone.h"

namespace ZVMatch3 {
namespace {

// What counts as one, layers above all, is known to the board alone: one is made to ask it.
int CountAtStart(const GoalConfig& config, const LevelDefinition& level) {
    Match3Game board;
    board.Init(nullptr, {.isHudDissabled = true, .setRandomSeed = true});
    // No stage is passed, so the hints are not adapted; the exchange of buried elements still
    // happens before the count.
    board.CreateBoard(CloneLevelAndApplyChanges(level, nullptr));
    return board.goals.GetChipTypeCounter(ChipTypeDef::Create(config)).countAtStart;
}

} // namespace

void StageGoalsConfig::AddGoal(const GoalConfig& goal) {
    for (GoalConfig& listed : goals)
        if (listed.IsCompatible(goal)) {
            // Compatible goals of 10 and 15 on two boards become one entry of 25.
            listed.collectCount += goal.collectCount;
            return;
        }
    goals.push_back(goal);
}

StageGoalsConfig StageGoalsConfig::Of(const Stage& stage) {
    StageGoalsConfig all;
    for (const LevelReference& reference : stage.AllLevelReferences()) {
        const LevelDefinition* level = reference.Level();
        if (!level) continue;
        // Each goal is taken by value, so setting its count leaves the level untouched.
        for (GoalConfig goal : level->goals.goals) {
            if (goal.IsCollectAllPresentAtStart()) goal.collectCount = CountAtStart(goal, *level);
            all.AddGoal(goal);
        }
    }
    return all;
}

} // namespace ZVMatch3
