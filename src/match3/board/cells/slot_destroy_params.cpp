/*
 * Tells whether a rocket caused a destruction and which cells spare their neighbours; a cell added
 * twice is listed once.
 */
#include "match3/board/cells/slot_destroy_params.h"

#include "engine/lists.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

// bombType has a value even when no power-up hits, so the flag decides first.
bool SlotDestroyParams::IsHitByRocket() const { return isHitByBomb && TraitsOf(bombType).isRocket; }

void SlotDestroyParams::AddSlotForSuspendedNeighbor(Slot* slot) {
    if (!IsNeigborDestraySuspended(slot)) slotsWithSuspendCheckNeighbor.push_back(slot);
}

bool SlotDestroyParams::IsNeigborDestraySuspended(const Slot* slot) const {
    return engine::Contains(slotsWithSuspendCheckNeighbor, slot);
}

} // namespace ZVMatch3
