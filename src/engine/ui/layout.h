#pragma once

#include "engine/math.h"

namespace engine::ui {

// Space at the four sides.
struct Margin {
    float left = 0, bottom = 0, right = 0, top = 0;

    constexpr Margin(float all = 0) : left(all), bottom(all), right(all), top(all) {}
    constexpr Margin(float left, float bottom, float right, float top)
        : left(left), bottom(bottom), right(right), top(top) {}
    bool operator==(const Margin&) const = default;
};

// How a rectangle arranges its children: one after the other, in sibling order, without those that are
// hidden. Each keeps its own size, unless it is stretched; its anchor and place don't count.
struct Layout {
    enum class Kind : uint8_t { Row, Column, Grid } kind = Kind::Row; // left to right; top to bottom; rows
    Vec2 spacing{0};
    Margin padding = 0;
    // Where the children stand in the space that they leave: 0 left, 1 right; 0 bottom, 1 top.
    Vec2 align{0.5f};
    bool stretchWidth = false, stretchHeight = false; // children share a row's width, or fill a column's
    Vec2 cell{100};                                   // of a grid
    int columns = 0;                                  // of a grid; 0: as many as fit

    bool operator==(const Layout&) const = default;
};

// What asks for a size of its own: texts and pictures. RectTransform::FitContent() heeds it.
struct Sized {
    virtual ~Sized() = default;
    // The size that it wants. `width` is the one that it will get, 0 if it is free to choose.
    virtual Vec2 WantedSize(float width) const = 0;
};

} // namespace engine::ui
