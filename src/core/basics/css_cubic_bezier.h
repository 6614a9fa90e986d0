#pragma once

#include "engine/fields.h"
#include "engine/math.h"

namespace ZVMath {

// An ease given by two control points between (0, 0) and (1, 1).
struct CssCubicBezier {
    engine::Vec2 p1{0}, p2{0};

    constexpr CssCubicBezier() = default;
    constexpr CssCubicBezier(float x1, float y1, float x2, float y2) : p1(x1, y1), p2(x2, y2) {}

    // The height at the curve's own parameter t from 0 to 1, which is not the share of its width.
    float Eval(float t) const {
        t = engine::Clamp01(t);
        const float u = 1 - t;
        return 3 * u * u * t * p1.y + 3 * u * t * t * p2.y + t * t * t;
    }

    bool operator==(const CssCubicBezier&) const = default;
    FIELDS(p1, p2)
};

namespace Ease {
inline const CssCubicBezier Linear{0.5f, 0.5f, 0.5f, 0.5f};
inline const CssCubicBezier EaseInSine{0.47f, 0, 0.745f, 0.715f};
inline const CssCubicBezier EaseOutSine{0.39f, 0.575f, 0.565f, 1};
inline const CssCubicBezier EaseInOutSine{0.445f, 0.05f, 0.55f, 0.95f};
inline const CssCubicBezier EaseInCubic{0.55f, 0.055f, 0.675f, 0.19f};
inline const CssCubicBezier EaseOutCubic{0.215f, 0.61f, 0.355f, 1};
inline const CssCubicBezier EaseInOutCubic{0.645f, 0.045f, 0.355f, 1};
} // namespace Ease

} // namespace ZVMath
