#pragma once

#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

// The bolts of a preview on their way to the effect that goes on with them. The effect takes those it uses;
// the rest disappear with Clear.
struct BoltCollection {
    LightingBolts bolts;

    void AddUsedBolt(engine::Ref<LightingBolt> bolt);                      // the effect has it now
    engine::Ref<LightingBolt> GetBoltEndingOnSlot(const Slot* slot) const; // the first, or none
    void Clear() { RemoveFromGame(bolts); }
};

} // namespace ZVMatch3
