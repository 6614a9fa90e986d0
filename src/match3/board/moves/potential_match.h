#pragma once

#include "match3/board/goals/action_score.h"
#include "match3/board/moves/potential_matches.h"
#include "match3/board/moves/powerup_activations.h"
#include "match3/board/moves/powerup_combines.h"

namespace ZVMatch3 {

// A candidate for the hint: one of the three, or nothing. The pointers hold until the lists are filled again.
struct PotentialMatch {
    ActionScore actionScore;
    const PowerupCombines::PowerupCombine* powerupCombine = nullptr;
    const PowerupActivations::PowerupActivation* powerupActivation = nullptr;
    const CompoundSlotsSet* potentialMatch = nullptr;
    ActionScore powerupCreatedScore; // of the power-up that the move makes

    bool IsActive() const { return powerupCombine || powerupActivation || potentialMatch; }

    int ScoreWithPowerupScore(int currentScoreFactor, int goalsFactor) const {
        return powerupCreatedScore.GoalsAndObstaclesScore(goalsFactor) +
               currentScoreFactor * actionScore.GoalsAndObstaclesScore(goalsFactor);
    }
};

} // namespace ZVMatch3
