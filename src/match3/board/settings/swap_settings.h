#pragma once

#include "engine/curve.h"

// Times are seconds.

namespace ZVMatch3 {

struct SwapChipsActionSettings {
    float duration = 0;
    engine::Curve moveCurve, scaleCurve;
    float brightness = 2;

    static void Fields(engine::Fields<SwapChipsActionSettings>& f) {
        f("duration", &SwapChipsActionSettings::duration);
        f("moveCurve", &SwapChipsActionSettings::moveCurve);
        f("scaleCurve", &SwapChipsActionSettings::scaleCurve);
        f("brightness", &SwapChipsActionSettings::brightness);
    }
};

// The nudge against a cell that a piece can't go to.
struct ShowSwapNotPossibleActionSettings {
    float duration = 0; // of each way
    float moveDistance = 0;
    engine::Curve moveCurve, moveOutCurve;
    float brightness = 2;

    static void Fields(engine::Fields<ShowSwapNotPossibleActionSettings>& f) {
        f("duration", &ShowSwapNotPossibleActionSettings::duration);
        f("moveDistance", &ShowSwapNotPossibleActionSettings::moveDistance);
        f("moveCurve", &ShowSwapNotPossibleActionSettings::moveCurve);
        f("moveOutCurve", &ShowSwapNotPossibleActionSettings::moveOutCurve);
        f("brightness", &ShowSwapNotPossibleActionSettings::brightness);
    }
};

struct SwapToMatchActionSettings {
    float slot1LightIntensity = 2, slot2LightIntensity = 1;

    static void Fields(engine::Fields<SwapToMatchActionSettings>& f) {
        f("slot1LightIntensity", &SwapToMatchActionSettings::slot1LightIntensity);
        f("slot2LightIntensity", &SwapToMatchActionSettings::slot2LightIntensity);
    }
};

} // namespace ZVMatch3
