#pragma once

#include "engine/curve.h"

namespace ZVMatch3 {

// A pulse of the scale, from the start to the end.
struct WobbleAnimationSettings {
    float startScale = 0.8f, endScale = 1;
    bool directDriveScaleCurve = false; // the curve is the scale itself
    engine::Curve scaleCurve;
    float duration = 0; // seconds

    FIELDS(startScale, endScale, directDriveScaleCurve, scaleCurve, duration)
};

} // namespace ZVMatch3
