/*
 * Starts a real game on a board written as text and steps it frame by frame; the random seed is
 * fixed, so that a run repeats.
 */
#include "played_board.h"

namespace ZVMatch3 {

PlayedBoard::PlayedBoard(std::string_view text, const GoalsDefinition& goals, Match3GameParams params)
    : TestBoard(text) {
    params.setRandomSeed = true;
    params.randomSeed = 1;
    // A level handed over is used itself, not a copy: its goals and size are overwritten for the
    // caller too.
    if (params.level) level = params.level;
    level->goals = goals;
    level->size = {board.size.x, board.size.y};
    game.level = level;
    ConnectGravity();
    game.Init(&screen, params);
    game.goals.Init(*level, game);
    app.clock.deltaTime = 1 / 60.0f;
    game.StartGame(!params.activeBoosters.empty());
}

void PlayedBoard::Frames(int count) {
    while (count--) game.Update();
}

bool PlayedBoard::Settle() {
    for (int i = 0; i < 3600; i++) {
        Frames(1);
        if (board.isBoardSettled || board.isGameEnded) return true;
    }
    return false;
}

} // namespace ZVMatch3
