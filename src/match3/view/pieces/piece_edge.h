#pragma once

#include <glm/geometric.hpp>

#include "engine/math.h"

namespace ZVMatch3 {

// Nothing of a piece is seen beyond a line in the world: it comes out from under the board's edge, or passes
// a pipe.
struct PieceEdge {
    engine::Vec2 point, outwards; // of length 1

    float Beyond(engine::Vec3 place) const { return glm::dot(engine::Vec2(place) - point, outwards); }

    // Pulls a corner of a picture back to the line. `right` and `up` are the sides of the whole picture.
    void Cut(engine::Vec3& corner, engine::Vec2& uv, engine::Vec3 right, engine::Vec3 up) const {
        const float beyond = Beyond(corner);
        if (beyond <= 0) return;
        const engine::Vec3 way(outwards * beyond, 0);
        corner -= way;
        uv -=
            engine::Vec2(glm::dot(way, right) / glm::dot(right, right), glm::dot(way, up) / glm::dot(up, up));
    }
};

} // namespace ZVMatch3
