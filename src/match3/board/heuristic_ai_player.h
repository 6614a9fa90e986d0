#pragma once

#include <vector>

#include "match3/board/potential_match.h"

namespace ZVMatch3 {

// Plays by itself, for tests of levels: the best move one step ahead, whenever the board is idle.
class HeuristicAIPlayer {
public:
    struct PotentialMove {
        ActionScore moveScore;
        const CompoundSlotsSet* swapMatch = nullptr;
        const PowerupActivations::PowerupActivation* powerupActivation = nullptr;
        const PowerupCombines::PowerupCombine* powerupCombine = nullptr;
        ActionScore powerupScore; // of the power-up that the move makes
    };

    int lastMoveCount = 0; // moves it has made

    void Init(Match3Game& on) {
        game = &on;
        lastMoveCount = 0;
    }
    void FindBestMove(); // and makes it

private:
    void LogMoves() const;

    Match3Game* game = nullptr;
    std::vector<PotentialMove> potentialMoves;
};

} // namespace ZVMatch3
