#include "match3/board/moves/created_powerup.h"

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

std::vector<ActionScore> ScoresOfCreatedPowerup(Match3Game& game, const CompoundSlotsSet& move) {
    const ChipType powerup = move.CreatedPowerup();
    if (powerup == ChipType::DiscoBall) return {{.goalsCount = 20, .obstaclesDestroyed = 20}};
    std::vector<ActionScore> scores;
    if (Slot* slot = game.GetSlot(move.PositionOfSlotMissingForMatch()))
        for (const auto& activation : PowerupActivations::CreatePotentialActivations(powerup, *slot))
            scores.push_back(activation.GetActionScore(game, game.goals));
    return scores;
}

} // namespace ZVMatch3
