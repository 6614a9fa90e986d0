#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/math.h"
#include "engine/ref.h"
#include "engine/routine.h"
#include "match3/board/goals/multi_level_goals.h"
#include "match3/board/levels/match3_game_params.h"

namespace ZVMatch3 {

class Match3Game;

// One board of a stage.
struct GameProgress {
    engine::Ref<Match3Game> game;
    std::optional<GameCompleteParams> completeParams;
    bool isDone = false;    // its play has ended
    engine::Vec3 offset{0}; // from the first board
};

// A running stage: its boards, and the moves that are counted over all of them. The screen makes one; a board
// without a screen makes its own, with itself as the only entry.
struct StageState {
    std::vector<std::shared_ptr<GameProgress>> gameProgressList; // in level order
    engine::Routine runnerEnumerator;
    MultiLevelGoals goals;
    int currentGameProgressIndex = 0;
    int hammersUsed = 0, powerHammersUsed = 0;

    int AdditionalMoves() const;
    int UserMovesCount() const;
    int UserScore() const;
    int MovesRemaining() const; // the limit and all additions, less the moves made
    GameProgress* CurrentGameProgress() const;
    engine::Ref<Match3Game> CurrentGame() const; // none before the first board, and when it has gone
    GameProgress* GameProgressForGame(const Match3Game& game) const;
};

} // namespace ZVMatch3
