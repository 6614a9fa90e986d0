/*
 * Erasing a used bolt from the list keeps Clear from removing it; the search skips empty
 * references.
 */
#include "match3/board/interfaces/bolt_collection.h"

namespace ZVMatch3 {

void BoltCollection::AddUsedBolt(engine::Ref<LightingBolt> bolt) { std::erase(bolts, bolt); }

engine::Ref<LightingBolt> BoltCollection::GetBoltEndingOnSlot(const Slot* slot) const {
    for (const auto& bolt : bolts)
        if (bolt && bolt->endSlot == slot) return bolt;
    return {};
}

} // namespace ZVMatch3
