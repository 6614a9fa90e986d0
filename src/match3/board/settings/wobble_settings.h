#pragma once

#include "engine/curve.h"

namespace ZVMatch3 {

// A pulse of the scale, from the start to the end.
struct WobbleAnimationSettings {
    float startScale = 0.8f, endScale = 1;
    bool directDriveScaleCurve = false; // the curve is the scale itself
    engine::Curve scaleCurve;
    float duration = 0; // seconds

    static void Fields(engine::Fields<WobbleAnimationSettings>& f) {
        f("startScale", &WobbleAnimationSettings::startScale);
        f("endScale", &WobbleAnimationSettings::endScale);
        f("directDriveScaleCurve", &WobbleAnimationSettings::directDriveScaleCurve);
        f("scaleCurve", &WobbleAnimationSettings::scaleCurve);
        f("duration", &WobbleAnimationSettings::duration);
    }
};

} // namespace ZVMatch3
