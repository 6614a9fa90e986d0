#include "match3/board/interfaces/bolt_collection.h"

#include <algorithm>

namespace ZVMatch3 {

void BoltCollection::AddUsedBolt(engine::Ref<LightingBolt> bolt) {
    const auto found = std::ranges::find(bolts, bolt);
    if (found != bolts.end()) bolts.erase(found);
}

engine::Ref<LightingBolt> BoltCollection::GetBoltEndingOnSlot(const Slot* slot) const {
    for (const auto& bolt : bolts)
        if (bolt && bolt->endSlot == slot) return bolt;
    return {};
}

} // namespace ZVMatch3
