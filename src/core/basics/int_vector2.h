#pragma once

#include "engine/math.h"

namespace game {

// Whole pixels of a texture. The board has an IntVector2 of its own for its cells.
struct IntVector2 {
    int x = 0, y = 0;

    constexpr bool operator==(const IntVector2&) const = default;
    constexpr IntVector2 operator+(IntVector2 o) const { return {x + o.x, y + o.y}; }
    constexpr IntVector2 operator-(IntVector2 o) const { return {x - o.x, y - o.y}; }
    constexpr IntVector2 operator*(int k) const { return {x * k, y * k}; }
    // What is behind the point is dropped first.
    IntVector2 operator+(engine::Vec2 o) const { return {x + int(o.x), y + int(o.y)}; }
    IntVector2 operator-(engine::Vec2 o) const { return {x - int(o.x), y - int(o.y)}; }
};

} // namespace game
