#pragma once

#include <vector>

#include "match3/board/goals/action_score.h"

namespace ZVMatch3 {

class BoardGeometry;
struct CompoundSlotsSet;
class Match3Goals;

// What the power-up that a move makes would do if it were fired at once, for each way to fire it.
std::vector<ActionScore> ScoresOfCreatedPowerup(BoardGeometry& geometry, Match3Goals& goals,
                                                const CompoundSlotsSet& move);

} // namespace ZVMatch3
