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

    const RectTransform& rect;
    const Layout& layout;
    std::vector<const RectTransform*> children; // that take part
    Vec2 padding;
};

} // namespace engine::ui
