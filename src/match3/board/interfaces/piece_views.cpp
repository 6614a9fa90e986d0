/*
 * Empties the list first, so removals cannot disturb the loop over it.
 */
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

void RemoveFromGame(LightingBolts& bolts) {
    for (const auto& bolt : std::exchange(bolts, {}))
        if (bolt) bolt->RemoveFromGame();
}

} // namespace ZVMatch3
