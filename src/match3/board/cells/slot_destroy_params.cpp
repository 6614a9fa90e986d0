#include "match3/board/cells/slot_destroy_params.h"

#include "engine/lists.h"

namespace ZVMatch3 {

void SlotDestroyParams::AddSlotForSuspendedNeighbor(Slot* slot) {
    if (!IsNeigborDestraySuspended(slot)) slotsWithSuspendCheckNeighbor.push_back(slot);
}

bool SlotDestroyParams::IsNeigborDestraySuspended(const Slot* slot) const {
    return engine::Contains(slotsWithSuspendCheckNeighbor, slot);
}

} // namespace ZVMatch3
