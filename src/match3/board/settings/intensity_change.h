#pragma once

#include "core/basics/css_cubic_bezier.h"
#include "core/basics/float_range.h"

namespace ZVMatch3 {

// How the light of a cell changes over time: from one end of the range to the other.
//
//     IntensityChange().IntensityRange(1, 0).Duration(0.5f).Delay(0.2f)
struct IntensityChange {
    float delay = 0; // seconds
    FloatRange intensityRange;
    ZVMath::CssCubicBezier easeCurve;
    float duration = 0; // seconds

    IntensityChange IntensityRange(float min, float max) const {
        IntensityChange changed = *this;
        changed.intensityRange = {min, max};
        return changed;
    }

    IntensityChange Duration(float seconds) const {
        IntensityChange changed = *this;
        changed.duration = seconds;
        return changed;
    }

    IntensityChange Delay(float seconds) const {
        IntensityChange changed = *this;
        changed.delay = seconds;
        return changed;
    }

    IntensityChange EaseCurve(ZVMath::CssCubicBezier curve) const {
        IntensityChange changed = *this;
        changed.easeCurve = curve;
        return changed;
    }

    float Intensity(float t) const { return intensityRange.Lerp(easeCurve.Eval(t)); }

    FIELDS(delay, intensityRange, easeCurve, duration)
};

} // namespace ZVMatch3
