#pragma once

#include <vector>

#include "match3/board/goals/action_score.h"

namespace ZVMatch3 {

struct CompoundSlotsSet;
class Match3Game;

// What the power-up that a move makes would do if it were fired at once, for each way to fire it.
std::vector<ActionScore> ScoresOfCreatedPowerup(Match3Game& game, const CompoundSlotsSet& move);

} // namespace ZVMatch3
