#pragma once

#include <array>
#include <optional>
#include <vector>

#include "classic/levels/board_position.h"
#include "classic/levels/chip_types.h"
#include "classic/levels/grid.h"

namespace classic {

// Three or more alike, seen from one of them.
struct Solution {
    int x = 0, y = 0;
    int color = 0;
    int count = 0;                              // of the lines through the cell that are long enough
    bool h = false, v = false;                  // there is one across, one upright
    int negH = 0, posH = 0, negV = 0, posV = 0; // alike to the left, to the right, below, above
    int potential = 0;                          // what it is worth
    int itemBlock33Count = 0, itemBlock41Count = 0, itemBlock51Count = 0; // crossings, fours, fives
    // Squares of four. No search looks for them by itself.
    int boxCombinationCount = 0;
    std::array<bool, 4> boxCombinationPos{};

    bool IsCreateItemBlock() const {
        return boxCombinationCount > 0 || itemBlock33Count > 0 || itemBlock41Count > 0 ||
               itemBlock51Count > 0;
    }

    // The cells of each square, from its far corner to this one.
    std::vector<std::array<BoardPosition, 4>> Boxes() const;

    // ---- for a computer player: the ground of its lines, where the cell of both counts twice
    int aiBackStoneCount = 0;                       // with rock candy
    int aiBackStoneNullCount = 0;                   // without
    int aiBackStoneIncludeRescueGingerManCount = 0; // without, over a figure
    void CountGround();
};

// Two neighbours that may change places: `to` stands to the right of `from` or above it.
struct Move {
    int fromX = 0, fromY = 0, toX = 0, toY = 0;
    std::optional<Solution> solution; // none for two special pieces
    int potencial = 0;
};

// All that a search for runs and moves needs to know of the pieces. It is searched a thousand times in a
// frame when the board is shuffled, so nothing is moved for it but the entries here.
struct MatchCell {
    int id = -1; // the colour; below 0: matches nothing
    int potential = 0;
    bool isMatchable = false; // it may be part of a run now
    bool isMuteki = false;    // no run begins at it
    ChipType type = ChipType::None;
};
struct MatchGrid {
    Grid<MatchCell> cells;

    // How it stands now. Cells that can't be crushed count as empty.
    static MatchGrid OfBoard();
    // The runs through a cell, if there are any; with their ground for a computer player.
    std::optional<Solution> MatchAnaliz(int x, int y, bool cpuAI = false) const;
};

} // namespace classic
