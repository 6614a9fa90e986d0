#pragma once

#include <string>

#include "core/singletons.h"

namespace ZVMatch3 {

// What the running experiments change about the board. Whoever runs them writes it here; until then nothing
// is changed.
struct BoardExperiments : Singleton<BoardExperiments> {
    std::string stagesDBName, settingsDBName; // assets in place of the usual ones; empty for those
    int match3ParticlesVariant = 0;
    bool showAdaptiveShowMatch = false; // hints change with the level and how often it was tried
};

} // namespace ZVMatch3
