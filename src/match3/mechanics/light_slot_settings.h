#pragma once

#include "match3/board/intensity_change.h"

namespace ZVMatch3 {

// How cells are lit.
struct LightSlotComponentSettings {
    float lightFadeoutSpeed = 2; // read by nothing
    float maxIntensity = 2;      // lights that add up to more shine no brighter
    IntensityChange fadeOut;     // of a light that is only given its strength

    static void Fields(engine::Fields<LightSlotComponentSettings>& f) {
        f("lightFadeoutSpeed", &LightSlotComponentSettings::lightFadeoutSpeed);
        f("maxIntensity", &LightSlotComponentSettings::maxIntensity);
        f("fadeOut", &LightSlotComponentSettings::fadeOut);
    }
};

} // namespace ZVMatch3
