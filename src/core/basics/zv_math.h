#pragma once

#include <glm/geometric.hpp>

#include "engine/math.h"

namespace ZVMath {

// Holds values between two limits.
struct FloatRange {
    float min = 0, max = 0;

    float Clamp(float value) const { return engine::Clamp(value, min, max); }
};

// A quick trembling, -1 to 1, of a phase that grows slowly: the tuning is made for a sine of its degrees.
inline float Tremble(float phase) { return std::sin(glm::degrees(phase)); }

// A point on the bow from the start over the control point to the target.
inline engine::Vec3 Bezier(float t, engine::Vec3 start, engine::Vec3 control, engine::Vec3 target) {
    t = engine::Clamp01(t);
    return engine::Lerp(engine::Lerp(start, control, t), engine::Lerp(control, target, t), t);
}

// A point on the curve that leaves p0 towards p1 and comes to p3 from p2.
inline engine::Vec2 CubicBezier(engine::Vec2 p0, engine::Vec2 p1, engine::Vec2 p2, engine::Vec2 p3, float t) {
    t = engine::Clamp01(t);
    const float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

} // namespace ZVMath

namespace game::Vector3Ex {

// A point between p2 and p3 on the smooth curve through all four.
inline engine::Vec3 CatmullRomLerp(engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 p3, engine::Vec3 p4,
                                   float t) {
    t = engine::Clamp01(t);
    const float t2 = t * t, t3 = t2 * t;
    return 0.5f * ((-t3 + 2 * t2 - t) * p1 + (3 * t3 - 5 * t2 + 2) * p2 + (-3 * t3 + 4 * t2 + t) * p3 +
                   (t3 - t2) * p4);
}

// Of a way, with the length 1; none for what has hardly any length.
inline engine::Vec3 Direction(engine::Vec3 way) {
    const float length = glm::length(way);
    return length > 1e-5f ? way / length : engine::Vec3(0);
}

inline engine::Vec3 OnGround(engine::Vec3 point, float y) { return {point.x, y, point.z}; }

} // namespace game::Vector3Ex

namespace ZVMatch3 {
using game::Vector3Ex::Direction;
}
