#include "match3/board/cells/slot_destroy_params.h"

#include <algorithm>

namespace ZVMatch3 {

void SlotDestroyParams::AddSlotForSuspendedNeighbor(Slot* slot) {
    if (!IsNeigborDestraySuspended(slot)) slotsWithSuspendCheckNeighbor.push_back(slot);
}

bool SlotDestroyParams::IsNeigborDestraySuspended(const Slot* slot) const {
    const auto& slots = slotsWithSuspendCheckNeighbor;
    return std::ranges::find(slots, slot) != slots.end();
}

} // namespace ZVMatch3
