#pragma once

#include <memory>
#include <vector>

#include "match3/board/goals/match3_goals.h"

namespace ZVMatch3 {

// The goals of a stage: those of its boards, the same ones added up.
class MultiLevelGoals {
public:
    struct Goal {
        GoalConfig config; // of the first board that has it
        std::vector<GoalBase*> goals;

        int RemainingCount() const;
        bool IsComplete() const { return RemainingCount() < 1; }
        bool IsCompatible(const GoalBase* goal) const;
    };

    std::vector<Match3Goals*> goalsList; // in board order
    std::vector<std::unique_ptr<Goal>> allGoals;

    void Add(Match3Goals& goals);
    void ForgetBoards(); // they go, and their goals with them: nothing is left to collect
    const std::vector<Goal*>& GetActiveGoals(); // in one list that the next call overwrites
    // The stage's limit. Players of some levels get fewer, but always one.
    int TotalMovesCount() const;

private:
    Goal& GetOrCreateGoal(const GoalConfig& config);

    std::vector<Goal*> activeGoals;
    int fewerMoves = 0; // as the first board was added: the win leads the player on to another level
};

} // namespace ZVMatch3
