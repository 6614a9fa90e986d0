/*
 * Does integer arithmetic on cells and steps, by value and mostly usable in constant expressions,
 * and names the unit steps. The constants are only declared in the struct and defined below it,
 * because the type is incomplete until its closing brace.
 */
#pragma once

#include <array>
#include <string>

#include "engine/fields.h"
#include "engine/math.h"

namespace ZVMatch3 {

// A cell of the board, or a step between cells: x to the right, y up.
struct IntVector2 {
    int x = 0, y = 0;

    static const IntVector2 zero, up, down, left, right;
    static const std::array<IntVector2, 4> upDownLeftRight;
    static const std::array<IntVector2, 2> upDown, leftRight;

    // Swaps the axes without changing a sign: up (0,1) becomes right (1,0), and left (-1,0)
    // becomes down (0,-1).
    constexpr IntVector2 Orthogonal() const { return {y, x}; }
    std::string ToString() const; // "(x,y)"

    constexpr bool operator==(const IntVector2&) const = default;
    constexpr IntVector2 operator+(IntVector2 o) const { return {x + o.x, y + o.y}; }
    constexpr IntVector2 operator-(IntVector2 o) const { return {x - o.x, y - o.y}; }
    constexpr IntVector2 operator-() const { return {-x, -y}; }
    constexpr IntVector2 operator*(int k) const { return {x * k, y * k}; }
    friend constexpr IntVector2 operator*(int k, IntVector2 v) { return v * k; }
    constexpr IntVector2& operator+=(IntVector2 o) { return *this = *this + o; }
    explicit operator engine::Vec3() const { return {float(x), float(y), 0.0f}; }

    FIELDS(x, y)
};

inline constexpr IntVector2 IntVector2::zero{0, 0}, IntVector2::up{0, 1}, IntVector2::down{0, -1},
    IntVector2::left{-1, 0}, IntVector2::right{1, 0};
// Needs the unit steps defined above, as constant initializers can't read constants that come
// later.
inline constexpr std::array<IntVector2, 4> IntVector2::upDownLeftRight{up, down, left, right};
inline constexpr std::array<IntVector2, 2> IntVector2::upDown{up, down};
inline constexpr std::array<IntVector2, 2> IntVector2::leftRight{left, right};

} // namespace ZVMatch3
