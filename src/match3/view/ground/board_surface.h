#pragma once

namespace ZVMatch3 {

class Match3Game;

// Gives a board its floor: the cells and the border around them, the beds of its belts, holes, lawn, snow,
// foam and baskets, and the borders of hints. To be called once for each game that is shown, when it has its
// `boardContainer` and before CreateBoard(), beside AddBoardPieces():
//
//     AddBoardSurface(*game);
//     AddBoardPieces(*game);
void AddBoardSurface(Match3Game& game);

} // namespace ZVMatch3
