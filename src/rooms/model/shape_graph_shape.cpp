/*
 * Tests polygons by signed sums and products over their edges, with the last corner joined to the
 * first by the modulo.
 */
#include "rooms/model/shape_graph_shape.h"

namespace JSONData {

using engine::Vec2;

bool IsInsideConvex(std::span<const Vec2> corners, Vec2 position) {
    bool hasEdge = false, isLeft = false, isRight = false;
    for (size_t i = 0; i < corners.size(); i++) {
        const Vec2 edge = corners[(i + 1) % corners.size()] - corners[i], way = position - corners[i];
        // Above 0 the point lies left of the edge, below 0 right of it. Inside, the signs never
        // differ.
        const float side = edge.x * way.y - edge.y * way.x;
        // If all corners coincide every product is 0, and no point counts as inside.
        hasEdge |= edge != Vec2(0);
        isLeft |= side > 0;
        isRight |= side < 0;
    }
    return hasEdge && !(isLeft && isRight);
}

ShapeGraphShape::Orientation ShapeGraphShape::GetOrientation() const {
    float doubleArea = 0;
    for (size_t i = 0; i < points.size(); i++) {
        const Vec2 from = points[i], to = points[(i + 1) % points.size()];
        // Clockwise, with y upwards, is positive: (0,0), (0,1), (1,1), (1,0) gives 2, twice the
        // area.
        doubleArea += (to.x - from.x) * (from.y + to.y);
    }
    return doubleArea >= 0 ? Orientation::CW : Orientation::CCW;
}

} // namespace JSONData
