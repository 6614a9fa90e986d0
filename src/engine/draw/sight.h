#pragma once

#include <cmath>
#include <glm/matrix.hpp>

#include "engine/math.h"

namespace engine {

// The six sides of what a camera sees. A box is out of sight if it lies wholly beyond one of them.
class Sight {
public:
    // From the space in which the boxes lie, as View::viewProjection does from the world.
    explicit Sight(const Mat4& toPicture) {
        const Mat4 rows = glm::transpose(toPicture);
        for (int i = 0; i < Sides; i++) {
            const Vec4& row = rows[i / 2 % 3];
            const Vec4 side = i % 2 ? rows[3] - row : rows[3] + row;
            x[i] = side.x;
            y[i] = side.y;
            z[i] = side.z;
            w[i] = side.w;
        }
    }

    bool Reaches(Vec3 low, Vec3 high) const {
        const Vec3 center = (low + high) * 0.5f, reach = (high - low) * 0.5f;
        int beyond = 0;
        for (int i = 0; i < Sides; i++) {
            const float middle = x[i] * center.x + y[i] * center.y + z[i] * center.z + w[i];
            const float most = std::abs(x[i]) * reach.x + std::abs(y[i]) * reach.y + std::abs(z[i]) * reach.z;
            beyond |= middle + most < 0;
        }
        return !beyond;
    }

private:
    // Their numbers stand side by side, and two sides twice: the processor then tests four at a time.
    static constexpr int Sides = 8;
    float x[Sides], y[Sides], z[Sides], w[Sides];
};

} // namespace engine
