#pragma once

#include <compare>

#include "classic/levels/sides.h"

// Where things stand on the classic board: x is the column from the left, y the row from the bottom.
namespace classic {

using game::RescueGingerManSize;
using game::Side;
namespace Utils = game::Utils;

inline constexpr int MaxWidth = 9, MaxHeight = 9; // of every board

struct BoardPosition {
    int y = 0, x = 0; // so they are ordered row by row

    constexpr BoardPosition() = default;
    constexpr BoardPosition(int x, int y) : y(y), x(x) {}
    auto operator<=>(const BoardPosition&) const = default;
};

// Where pieces fall when they leave a cell.
enum class DropDirection { Down = 0, Right = 1, Left = 2, Up = 3 };

} // namespace classic
