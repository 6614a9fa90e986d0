#pragma once

#include "engine/curve.h"

// Times are seconds.

namespace ZVMatch3 {

struct SwapChipsActionSettings {
    float duration = 0;
    engine::Curve moveCurve, scaleCurve;
    float brightness = 2;

    FIELDS(duration, moveCurve, scaleCurve, brightness)
};

// The nudge against a cell that a piece can't go to.
struct ShowSwapNotPossibleActionSettings {
    float duration = 0; // of each way
    float moveDistance = 0;
    engine::Curve moveCurve, moveOutCurve;
    float brightness = 2;

    FIELDS(duration, moveDistance, moveCurve, moveOutCurve, brightness)
};

struct SwapToMatchActionSettings {
    float slot1LightIntensity = 2, slot2LightIntensity = 1;

    FIELDS(slot1LightIntensity, slot2LightIntensity)
};

} // namespace ZVMatch3
