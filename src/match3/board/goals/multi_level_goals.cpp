/*
 * Merges the goals of several boards into one list. Each board goal joins the first entry whose
 * config is compatible, or opens a new entry, and counts are summed anew from the boards on each
 * call. The entries hold plain pointers into the boards, so ForgetBoards has to run before the
 * boards are destroyed.
 */
#include "match3/board/goals/multi_level_goals.h"

#include <algorithm>

#include "core/player/player_data.h"

namespace ZVMatch3 {

int MultiLevelGoals::Goal::RemainingCount() const {
    int sum = 0;
    for (const GoalBase* goal : goals) sum += goal->RemainingCount();
    return sum;
}

bool MultiLevelGoals::Goal::IsCompatible(const GoalBase* goal) const {
    return goal && goal->config.IsCompatible(config);
}

namespace {

int FewerMovesForPlayer() {
    const game::PlayerData& player = game::PlayerData::Current();
    const int level = player.match3Data.level;
    return level >= 15 && level <= 200 ? player.giam_movecount : 0;
}

} // namespace

void MultiLevelGoals::Add(Match3Goals& boardGoals) {
    // Read again for the first board added after ForgetBoards, since that empties goalsList.
    if (goalsList.empty()) fewerMoves = FewerMovesForPlayer();
    goalsList.push_back(&boardGoals);
    for (const auto& goal : boardGoals.goals) GetOrCreateGoal(goal->config).goals.push_back(goal.get());
}

void MultiLevelGoals::ForgetBoards() {
    goalsList.clear();
    // The entries and their configs stay, so boards added later join them again.
    for (const auto& goal : allGoals) goal->goals.clear();
}

MultiLevelGoals::Goal& MultiLevelGoals::GetOrCreateGoal(const GoalConfig& config) {
    for (const auto& goal : allGoals)
        if (goal->config.IsCompatible(config)) return *goal;
    allGoals.push_back(std::make_unique<Goal>(Goal{.config = config}));
    return *allGoals.back();
}

const std::vector<MultiLevelGoals::Goal*>& MultiLevelGoals::GetActiveGoals() {
    activeGoals.clear();
    for (const auto& goal : allGoals)
        if (!goal->IsComplete()) activeGoals.push_back(goal.get());
    return activeGoals;
}

int MultiLevelGoals::TotalMovesCount() const {
    int sum = 0;
    for (const Match3Goals* boardGoals : goalsList) sum += boardGoals->TotalMovesCount();
    // With a sum of 20 and 3 fewer this gives 17; with a sum of 2 it gives 1, not -1.
    return fewerMoves > 0 ? std::max(sum - fewerMoves, 1) : sum;
}

} // namespace ZVMatch3
