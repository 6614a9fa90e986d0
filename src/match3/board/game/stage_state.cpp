/*
 * Adds up moves and score over the boards of a stage and finds the entry that is current or holds
 * a given game. The sums are taken afresh from the boards at each call, and an entry without a
 * game adds nothing to them.
 */
#include "match3/board/game/stage_state.h"

#include <functional>

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {
namespace {

template <class F>
int SumOverBoards(const StageState& stage, F value) {
    int sum = 0;
    for (const auto& progress : stage.gameProgressList)
        if (progress->game) sum += std::invoke(value, progress->game->board);
    return sum;
}

} // namespace

int StageState::AdditionalMoves() const { return SumOverBoards(*this, &Match3Board::TotalAdditionalMoves); }

int StageState::UserMovesCount() const { return SumOverBoards(*this, &Match3Board::userMovesCount); }

int StageState::UserScore() const { return SumOverBoards(*this, &Match3Board::userScore); }

// A limit of 30 with 5 moves added and 12 made leaves 23. Nothing stops the result at 0.
int StageState::MovesRemaining() const {
    return goals.TotalMovesCount() + AdditionalMoves() - UserMovesCount();
}

GameProgress* StageState::CurrentGameProgress() const {
    // A negative index turns into a huge one here, so the single comparison below catches both
    // ends.
    const auto index = size_t(currentGameProgressIndex);
    return index < gameProgressList.size() ? gameProgressList[index].get() : nullptr;
}

engine::Ref<Match3Game> StageState::CurrentGame() const {
    const GameProgress* progress = CurrentGameProgress();
    return progress ? progress->game : engine::Ref<Match3Game>();
}

GameProgress* StageState::GameProgressForGame(const Match3Game& game) const {
    for (const auto& progress : gameProgressList)
        if (progress->game.Get() == &game) return progress.get();
    return nullptr;
}

} // namespace ZVMatch3
