#pragma once

#include <string>

#include "core/basics/singletons.h"

namespace ZVMatch3 {

// What the running experiments change about the board, which asks for it too often to look it up each time.
// The app writes it here in each frame; without that nothing is changed.
struct BoardExperiments : Singleton<BoardExperiments> {
    std::string stagesDBName, settingsDBName; // assets in place of the usual ones; empty for those
    int match3ParticlesVariant = 0;
};

} // namespace ZVMatch3
