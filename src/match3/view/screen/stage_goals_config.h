#pragma once

#include <vector>

#include "match3/board/goals/goals_definition.h"

namespace ZVMatch3 {

struct Stage;

// The goals of a stage before it is played: those of its boards, the same ones added up.
struct StageGoalsConfig {
    std::vector<GoalConfig> goals;

    void AddGoal(const GoalConfig& goal);
    static StageGoalsConfig Of(const Stage& stage);
};

} // namespace ZVMatch3
