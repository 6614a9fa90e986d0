/*
 * Prints a score and ranks two of them.
 */
#include "match3/board/goals/action_score.h"

#include <fmt/format.h>
#include <tuple>

namespace ZVMatch3 {

std::string ActionScore::ToDebugString() const {
    return fmt::format("(goals: {}, powerups: {}, obstacles: {})", goalsCount, powerupsCreated,
                       obstaclesDestroyed);
}

bool IsBetter(const ActionScore& a, const ActionScore& b) {
    // Tuples compare from the left: at equal goals, one more obstacle outweighs five more
    // power-ups. Equal scores give false both ways.
    const auto order = [](const ActionScore& score) {
        return std::tuple(score.goalsCount, score.obstaclesDestroyed, score.powerupsCreated);
    };
    return order(b) > order(a);
}

} // namespace ZVMatch3
