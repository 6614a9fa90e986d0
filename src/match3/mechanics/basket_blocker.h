#pragma once

#include "match3/board/slot_component.h"

namespace ZVMatch3 {

// A basket around a piece, or around nothing: then a moving element carries it. It falls like a piece.
class BasketBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::BasketBlocker;

    struct InitProperties {
        int level = 1;
        int sortingOrder = 30;
        bool canFallthroughPickup = true; // the last hit takes the pickup inside too
    };

    explicit BasketBlocker(const InitProperties& properties);

    const InitProperties initProperties;
    int level; // layers left

    void OnUpdate(float deltaTime) override;
    void OnSlotComponentMadeAStartMove(const SlotStartMoveParams& moveParams) override;
    void OnSlotComponentMadeATransformChange(SlotComponent& component) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    SlotDestroyResolution DestroyLayer(const SharedDestroyParams& destroyParams);
};

} // namespace ZVMatch3
