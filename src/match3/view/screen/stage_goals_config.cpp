#include "match3/view/screen/stage_goals_config.h"

#include "match3/board/levels/match3_stages_db.h"

namespace ZVMatch3 {

void StageGoalsConfig::AddGoal(const GoalConfig& goal) {
    for (GoalConfig& listed : goals)
        if (listed.IsCompatible(goal)) {
            listed.collectCount += goal.collectCount;
            return;
        }
    goals.push_back(goal);
}

StageGoalsConfig StageGoalsConfig::Of(const Stage& stage) {
    StageGoalsConfig all;
    const bool isOneLevel = stage.multiLevelReference.empty();
    for (const LevelReference& reference : stage.AllLevelReferences()) {
        const LevelDefinition* level = reference.Level();
        if (!level) continue;
        if (isOneLevel) return {level->goals.goals}; // as they are listed
        for (const GoalConfig& goal : level->goals.goals) all.AddGoal(goal);
    }
    return all;
}

} // namespace ZVMatch3
