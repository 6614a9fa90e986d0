#pragma once

#include "match3/board/cells/slot_component.h"

namespace ZVMatch3 {

// Snow over a cell, gone with the first hit of the cell or beside it. The board's snow is drawn as a whole.
class SnowCover final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::SnowCover;

    SnowCover();

    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    SlotDestroyResolution DestroyLayer();
};

} // namespace ZVMatch3
