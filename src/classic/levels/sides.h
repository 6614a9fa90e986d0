/*
 * Describes directions on the board as an enum and as steps of -1, 0 or 1, and the sizes of
 * figures as an enum and as width and height. SideOffsetX and SideOffsetY are the base of the
 * directions: SideAt searches them backwards, and the functions that mirror or split a side turn
 * it into a step, change that and turn it back. The tables are indexed by the enum values, and a
 * value outside them counts as no step, no turn or no size.
 */
#pragma once

#include <array>

#include "engine/fields.h"
#include "engine/math.h"

// The sides of a cell of the classic board; up is the next row.
namespace game {

// The values index the tables of steps and angles below, and AtSide counts from Top, so a value
// that is added or moved has to be followed up in each of these and in SideCount.
enum class Side {
    Null = 0,
    Top = 1,
    Bottom = 2,
    Right = 3,
    Left = 4,
    TopRight = 5,
    TopLeft = 6,
    BottomRight = 7,
    BottomLeft = 8
};

constexpr auto EnumNames(Side) {
    using enum Side;
    return engine::Names<Side>({{"Null", Null},
                                {"Top", Top},
                                {"Bottom", Bottom},
                                {"Right", Right},
                                {"Left", Left},
                                {"TopRight", TopRight},
                                {"TopLeft", TopLeft},
                                {"BottomRight", BottomRight},
                                {"BottomLeft", BottomLeft}});
}

// How many cells wide and high a rescued figure is.
enum class RescueGingerManSize {
    Null = 0,
    Size1x2 = 1,
    Size2x1 = 2,
    Size2x4 = 3,
    Size4x2 = 4,
    Size3x6 = 5,
    Size6x3 = 6,
    Size4x8 = 7,
    Size8x4 = 8
};

constexpr auto EnumNames(RescueGingerManSize) {
    using enum RescueGingerManSize;
    return engine::Names<RescueGingerManSize>({{"Null", Null},
                                               {"Size1x2", Size1x2},
                                               {"Size2x1", Size2x1},
                                               {"Size2x4", Size2x4},
                                               {"Size4x2", Size4x2},
                                               {"Size3x6", Size3x6},
                                               {"Size6x3", Size6x3},
                                               {"Size4x8", Size4x8},
                                               {"Size8x4", Size8x4}});
}

namespace Utils {

inline constexpr size_t SideCount = 9; // with Null

// Neighbours are visited in these orders.
inline constexpr std::array allSides{Side::Top,     Side::Bottom,   Side::Right,       Side::Left,
                                     Side::TopLeft, Side::TopRight, Side::BottomRight, Side::BottomLeft};
inline constexpr std::array straightSides{Side::Top, Side::Bottom, Side::Right, Side::Left};
// TopLeft stands before TopRight, unlike in the enum, so a place in this array doesn't give the
// side's value.
inline constexpr std::array slantedSides{Side::TopLeft, Side::TopRight, Side::BottomRight, Side::BottomLeft};

constexpr int SideOffsetX(Side side) {
    // By value from Null on: Right is 3 and steps 1, TopLeft is 6 and steps -1.
    constexpr int x[] = {0, 0, 0, 1, -1, 1, -1, 1, -1};
    return size_t(side) < SideCount ? x[size_t(side)] : 0;
}

constexpr int SideOffsetY(Side side) {
    constexpr int y[] = {0, 1, -1, 0, 0, 1, 1, -1, -1};
    return size_t(side) < SideCount ? y[size_t(side)] : 0;
}

// Knows only the steps to direct neighbours: (2, 0) gives Null just as (0, 0) does, so a longer
// distance has to be clamped first.
constexpr Side SideAt(int x, int y) {
    for (Side side : allSides)
        if (SideOffsetX(side) == x && SideOffsetY(side) == y) return side;
    return Side::Null;
}

// TopRight is (1, 1), which becomes (-1, -1) and so BottomLeft. Null stays Null.
constexpr Side MirrorSide(Side side) { return SideAt(-SideOffsetX(side), -SideOffsetY(side)); }
// Drops the vertical part: TopLeft gives Left, while Top and Bottom give Null.
constexpr Side SideHorizontal(Side side) { return SideAt(SideOffsetX(side), 0); }
constexpr Side SideVertical(Side side) { return SideAt(0, SideOffsetY(side)); }
constexpr bool IsDiagonalSide(Side side) { return SideOffsetX(side) && SideOffsetY(side); }
// From the middle of a cell to that of its neighbour, which is 1 away.
inline engine::Vec3 WayTo(Side side) { return {SideOffsetX(side), SideOffsetY(side), 0}; }

// How far a picture that points up is turned to point there. A corner counts as the side that follows it
// clockwise.
constexpr float AngleOf(Side side) {
    // Positive angles turn to the left. TopRight, value 5, shares the -90 of Right, and
    // BottomRight, value 7, the 180 of Bottom.
    constexpr float degrees[] = {0, 0, 180, -90, 90, -90, 0, 180, 90};
    return size_t(side) < SideCount ? degrees[size_t(side)] : 0;
}

constexpr int GetRescueGingerManSizeWidth(RescueGingerManSize size) {
    // Has to match the heights below entry by entry: Size3x6 is 5, which gives 3 here and 6 there.
    constexpr int width[] = {0, 1, 2, 2, 4, 3, 6, 4, 8};
    return size_t(size) < std::size(width) ? width[size_t(size)] : 0;
}

constexpr int GetRescueGingerManSizeHeight(RescueGingerManSize size) {
    constexpr int height[] = {0, 2, 1, 4, 2, 6, 3, 8, 4};
    return size_t(size) < std::size(height) ? height[size_t(size)] : 0;
}

// Tries the named sizes one after another, so a size without a name wouldn't be found. Measures
// that belong to none, such as 2 by 2, give Null.
constexpr RescueGingerManSize GetRescueGingerManSize(int width, int height) {
    for (const engine::EnumName& each : engine::NamesOf<RescueGingerManSize>) {
        const auto size = RescueGingerManSize(each.value);
        if (GetRescueGingerManSizeWidth(size) == width && GetRescueGingerManSizeHeight(size) == height)
            return size;
    }
    return RescueGingerManSize::Null;
}

} // namespace Utils
} // namespace game
