#pragma once

#include <span>
#include <vector>

#include "engine/fields.h"

namespace JSONData {

// Whether a convex polygon holds a point, whichever way its corners run. Its edge belongs to it.
bool IsInsideConvex(std::span<const engine::Vec2> corners, engine::Vec2 position);

// A convex polygon on a room's picture, its corners in order.
struct ShapeGraphShape {
    enum class Orientation { CCW = 0, CW = 1 };

    std::vector<engine::Vec2> points;

    Orientation GetOrientation() const;
    bool IsInside(engine::Vec2 position) const { return IsInsideConvex(points, position); }

    FIELDS(points)
};

} // namespace JSONData
