#pragma once

#include "match3/board/cells/slot_component.h"

namespace ZVMatch3 {

// A basket around a piece, or around nothing: then a moving element carries it. It falls like a piece.
// `blockerLevel` are the layers left.
class BasketBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::BasketBlocker;

    explicit BasketBlocker(int level = 1);

    void OnUpdate(float deltaTime) override;
    void OnSlotComponentMadeAStartMove(const SlotStartMoveParams& moveParams) override;
    void OnSlotComponentMadeATransformChange(SlotComponent& component) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    SlotDestroyResolution DestroyLayer();
};

} // namespace ZVMatch3
