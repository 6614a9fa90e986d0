#pragma once

#include <optional>

#include "engine/math.h"

namespace engine {

// Where a ray meets the plane in which a flat thing lies.
struct PlaneHit {
    float distance; // in units of the ray's direction
    Vec3 point;
    Vec2 local; // in the thing's own space
};

// None for a ray along the plane, and for what is squashed to a line or less.
std::optional<PlaneHit> MeetPlane(const Ray& ray, const Mat4& toWorld);

} // namespace engine
