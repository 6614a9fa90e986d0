/*
 * Rates the power-up that a swap would make by placing it, in thought, on the cell the piece moves
 * to and scoring each way to fire it there.
 */
#include "match3/board/moves/created_powerup.h"

#include "match3/board/game/board_geometry.h"
#include "match3/board/goals/match3_goals.h"

namespace ZVMatch3 {

std::vector<ActionScore> ScoresOfCreatedPowerup(BoardGeometry& geometry, Match3Goals& goals,
                                                const CompoundSlotsSet& move) {
    const ChipType powerup = move.CreatedPowerup();
    // A disco ball gets a fixed score without a look at the board.
    if (powerup == ChipType::DiscoBall) return {{.goalsCount = 20, .obstaclesDestroyed = 20}};
    std::vector<ActionScore> scores;
    if (Slot* slot = geometry.GetSlot(move.PositionOfSlotMissingForMatch()))
        for (const auto& activation : PowerupActivations::CreatePotentialActivations(powerup, *slot))
            scores.push_back(activation.GetActionScore(geometry, goals));
    return scores;
}

} // namespace ZVMatch3
