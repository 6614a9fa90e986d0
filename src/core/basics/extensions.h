/*
 * Replaces a piece of text throughout a list, and turns a grid into a flat list of cells and back.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/lists.h"
#include "engine/texts.h"

namespace game {

// Each text with `old` replaced everywhere, and each result once.
inline std::vector<std::string> Repace(const std::vector<std::string>& texts, const std::string& old,
                                       const std::string& with) {
    std::vector<std::string> results;
    for (std::string text : texts) {
        if (!old.empty()) engine::ReplaceAll(text, old, with);
        // Compared after replacing: with "a" turned into "b", "a1" and "b1" leave a single "b1",
        // at the place of the first.
        if (!engine::Contains(results, text)) results.push_back(text);
    }
    return results;
}

// A grid row by row, and back.
template <class T>
std::vector<T> ToArray(const std::vector<std::vector<T>>& grid) {
    std::vector<T> cells;
    for (const auto& row : grid) cells.insert(cells.end(), row.begin(), row.end());
    return cells;
}

template <class T>
std::vector<std::vector<T>> ToArray(const std::vector<T>& cells, size_t columns) {
    // `columns` must be above 0. Rows are rounded up: 7 cells in 3 columns make (7 + 2) / 3 = 3
    // rows, the last one ending in two default values.
    std::vector<std::vector<T>> grid((cells.size() + columns - 1) / columns, std::vector<T>(columns));
    for (size_t i = 0; i < cells.size(); i++) grid[i / columns][i % columns] = cells[i];
    return grid;
}

} // namespace game
