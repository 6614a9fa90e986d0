/*
 * Scores the moves now open on the board and makes the best one. FindBestMove has ListMoves
 * refresh the three searches, score their results and sort them, then passes one move to Make,
 * which taps or swaps. Listed moves point into the board's search results, so they hold only until
 * the next search. Init must come first, as the game is used unchecked.
 */
#include "match3/board/game/heuristic_ai_player.h"

#include <algorithm>
#include <tuple>

#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/moves/created_powerup.h"

namespace ZVMatch3 {
namespace {

// From where to where; the same cell twice for a tap.
struct Way {
    IntVector2 from, to;
};

Way WayOf(const PotentialMatch& move) {
    // ListMoves sets just one of the three pointers in each move, and the choices here depend on
    // it.
    if (const auto* plain = move.potentialMatch)
        return {plain->swipeSlot.position, plain->PositionOfSlotMissingForMatch()};
    const Slot* powerup =
        move.powerupCombine ? move.powerupCombine->powerupSlot : move.powerupActivation->powerupSlot;
    const Slot* exchange =
        move.powerupCombine ? move.powerupCombine->exchangeSlot : move.powerupActivation->exchangeSlot;
    // Without an exchange slot both ends are the power-up's own cell, which Make and LogMoves read
    // as a tap.
    return {exchange ? exchange->position : powerup->position, powerup->position};
}

// The best that it could do for the goals, and against obstacles.
ActionScore ScoreOfCreatedPowerup(Match3Game& game, const CompoundSlotsSet& move) {
    ActionScore best;
    for (const ActionScore& score : ScoresOfCreatedPowerup(game, game.goals, move)) {
        // Each maximum is taken by itself, so the two may come from different scores: 3 goals with
        // 1 obstacle and 2 goals with 5 give 3 and 5.
        best.goalsCount = std::max(best.goalsCount, score.goalsCount);
        best.obstaclesDestroyed = std::max(best.obstaclesDestroyed, score.obstaclesDestroyed);
    }
    return best;
}

} // namespace

void HeuristicAIPlayer::FindBestMove() {
    ListMoves();
    if (potentialMoves.empty()) {
        engine::LogInfo("NO MOVES");
        return;
    }
    const PotentialMatch* move = &potentialMoves.front();
    // If even the front move promises nothing, the list's order is no guide and one is drawn at
    // random. Such turns are counted for the level's statistics.
    if (move->actionScore.IsZero() && move->powerupCreatedScore.IsZero()) {
        move = &engine::OneOf(potentialMoves, game->board.randomProvider);
        game->board.gameStats.noUsefulMovesTurns++;
    }
    Make(*move);
    // Make reports nothing back, so this counts moves handed to the game, whatever came of them.
    lastMoveCount++;
    if (game->initParams->isAIDebug) LogMoves();
}

void HeuristicAIPlayer::ListMoves() {
    Match3Board& board = game->board;
    Match3Goals& goals = game->goals;
    potentialMoves.clear();
    goals.FillSlotData(*game);
    board.potentialMatches.FindPotentialMatches(*game);
    board.powerupActivations.Fill(*game);
    board.powerupCombines.Fill(*game);

    for (const CompoundSlotsSet* plain : board.potentialMatches.matchesList) {
        PotentialMatch move{.actionScore = plain->GetActionScore(*game, goals), .potentialMatch = plain};
        if (move.actionScore.powerupsCreated >= 1)
            move.powerupCreatedScore = ScoreOfCreatedPowerup(*game, *plain);
        potentialMoves.push_back(move);
    }
    for (const auto& activation : board.powerupActivations.powerups)
        potentialMoves.push_back(
            {.actionScore = activation.GetActionScore(*game, goals), .powerupActivation = &activation});
    for (const auto& combine : board.powerupCombines.combines)
        potentialMoves.push_back(
            {.actionScore = combine.GetActionScore(*game, goals), .powerupCombine = &combine});

    // Tuples compare from the left, so one goal outweighs nine obstacles, and what a created
    // power-up could do only settles ties in the first three.
    const auto worth = [](const PotentialMatch& move) {
        const ActionScore &action = move.actionScore, &created = move.powerupCreatedScore;
        return std::tuple(action.goalsCount, action.obstaclesDestroyed, action.powerupsCreated,
                          created.goalsCount, created.obstaclesDestroyed);
    };
    // Stable, so equal moves keep the order of listing: plain matches, then activations, then
    // combines.
    std::ranges::stable_sort(potentialMoves,
                             [&](const auto& a, const auto& b) { return worth(a) > worth(b); });
}

void HeuristicAIPlayer::Make(const PotentialMatch& move) {
    const Way way = WayOf(move);
    if (way.from == way.to)
        game->TapOnSlot(way.to);
    else // from the cell that gets the match, or from the power-up
        game->TrySwitchSlots({.pos1 = way.to, .pos2 = way.from, .instant = true});
}

void HeuristicAIPlayer::LogMoves() const {
    engine::LogInfo("MOVE {}", game->board.userMovesCount);
    for (size_t i = 0; i < potentialMoves.size(); i++) {
        const Way way = WayOf(potentialMoves[i]);
        const std::string score = potentialMoves[i].actionScore.ToDebugString();
        if (way.from == way.to)
            engine::LogInfo("{} Score: {} {} -> TAP", i, score, way.to.ToString());
        else
            engine::LogInfo("{} Score: {} {} -> {}", i, score, way.from.ToString(), way.to.ToString());
    }
    engine::LogError("DEBUG END {}", game->board.userMovesCount);
}

} // namespace ZVMatch3
