#pragma once

#include "match3/mechanics/light_slot_settings.h"

namespace ZVMatch3 {

// The tuning of the board: a section for each feature, in a header of its own beside it.
struct Match3Settings {
    LightSlotComponentSettings lightSlotSettings;

    // The asset, or every default if there is none.
    static const Match3Settings& Instance();

    static void Fields(engine::Fields<Match3Settings>& f) {
        f("lightSlotSettings", &Match3Settings::lightSlotSettings);
    }
};

} // namespace ZVMatch3
