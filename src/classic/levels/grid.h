#pragma once

#include <stdexcept>
#include <vector>

#include "classic/levels/board_position.h"

namespace classic {

// One value for each cell of a board:
//
//     board.chips(x, y) = 3;
template <class T>
class Grid {
public:
    explicit Grid(T value = {}, int width = MaxWidth, int height = MaxHeight)
        : width(width), height(height), cells(size_t(width * height), Cell{value}) {}

    bool Has(int x, int y) const { return x >= 0 && x < width && y >= 0 && y < height; }
    T& operator()(int x, int y) { return cells[Index(x, y)].value; }
    const T& operator()(int x, int y) const { return cells[Index(x, y)].value; }

private:
    struct Cell { // so that a bool is one, too
        T value;
    };

    size_t Index(int x, int y) const {
        if (!Has(x, y)) throw std::out_of_range("there is no such cell");
        return size_t(y * width + x);
    }

    int width, height;
    std::vector<Cell> cells;
};

} // namespace classic
