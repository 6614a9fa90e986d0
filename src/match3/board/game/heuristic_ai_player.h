#pragma once

#include <vector>

#include "match3/board/moves/potential_match.h"

namespace ZVMatch3 {

class Match3Game;

// Plays by itself, for tests of levels: the best move one step ahead, whenever the board is idle.
class HeuristicAIPlayer {
public:
    int lastMoveCount = 0; // moves it has made

    void Init(Match3Game& on) {
        game = &on;
        lastMoveCount = 0;
    }

    void FindBestMove(); // and makes it

private:
    void ListMoves(); // the best first
    void Make(const PotentialMatch& move);
    void LogMoves() const;

    Match3Game* game = nullptr;
    std::vector<PotentialMatch> potentialMoves;
};

} // namespace ZVMatch3
