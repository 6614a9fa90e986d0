#pragma once

#include <vector>

#include "engine/ui/rect_transform.h"

namespace engine::ui {

// Carries out the Layout of a rectangle.
class Arranger {
public:
    explicit Arranger(const RectTransform& rect);

    // The size that it takes with all children, at a width that is given, or 0.
    Vec2 Wanted(float width) const;
    // Gives the children their sizes and places in the rectangle's present size.
    void Arrange() const;

private:
    Vec2 SizeOf(const RectTransform& child, Vec2 stretched) const;
    int Columns(float width) const;
    void ArrangeGrid() const;
    void ArrangeLine() const;
    Vec2 Corner() const; // the lower left one, within the padding
    void Place(const RectTransform& child, Vec2 lowerLeft, Vec2 size) const;

    const RectTransform& rect;
    const Layout& layout;
    std::vector<const RectTransform*> children; // that take part
    const Vec2 padding;                         // on both sides together
    const int along, across;                    // the axes of a row or column
};

} // namespace engine::ui
