#pragma once

#include "classic/levels/pool_names.h"
#include "classic/pieces/chip.h"

namespace classic {

// Two special pieces that are swapped don't change places: one of these comes instead, and clears more than
// both. It is a piece itself, of the pool "Blocks".
class BombMixEffect : public Chip {
public:
    // Whether two kinds make one, in either order.
    static bool ContainsPair(ChipType a, ChipType b);
    // In `slot`, where the dragged piece has gone; it came from `slotFrom`.
    static void Mix(ChipType a, ChipType b, engine::Ref<SlotForChip> slot, engine::Ref<SlotForChip> slotFrom,
                    int targetId, int subId, Side swapDirection);
    // A small candy leaves its cell and rolls.
    static void Roll(Chip& candy, Side side);
};

} // namespace classic
