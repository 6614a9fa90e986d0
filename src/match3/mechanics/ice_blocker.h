#pragma once

#include "match3/board/slot_component.h"
#include "match3/board/wobble_animation.h"

namespace ZVMatch3 {

class Chip;

// Ice over a piece. It falls with it, and only hits of the cell break it.
class IceBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::IceBlocker;

    struct InitProperties {
        int level = 1;
        int sortingOrder = 20;
        Chip* chip = nullptr; // that it covers
    };

    explicit IceBlocker(const InitProperties& properties);
    void Init(); // shows the ice, once its view has been added

    const InitProperties initProperties;
    int level; // layers left

    void OnUpdate(float deltaTime) override;
    void OnSlotComponentMadeATransformChange(SlotComponent& component) override;
    void Wobble(const WobbleAnimationSettings* settings) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    WobbleAnimation wobbleAnimation;
};

} // namespace ZVMatch3
