#pragma once

#include <vector>

#include "engine/template.h"
#include "match3/board/piece_creator_pool.h"

namespace ZVMatch3 {

class Match3Game;

// Gives a board the looks of everything on it, and its effects. They are made when needed, in the board's
// space. To be called once for each game that is shown, when it has its `boardContainer`.
void AddBoardPieces(Match3Game& game);

// One kind of view: for some kinds of pieces only, if these are listed. The components that the board asks
// for stand on the root of what the recipe builds.
struct PieceLook {
    PieceType type;
    engine::Template<engine::Component> look;
    std::vector<ChipType> chipTypes = {};
};

// The lists that AddBoardPieces() takes them from: one for each part of the board.
std::vector<PieceLook> FallingPieceLooks();

} // namespace ZVMatch3
