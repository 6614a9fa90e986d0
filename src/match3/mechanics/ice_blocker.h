#pragma once

#include "match3/board/cells/slot_component.h"
#include "match3/board/pieces/wobble_animation.h"

namespace ZVMatch3 {

class IceView;

// Ice over a piece. It falls with it, and only hits of the cell break it. `blockerLevel` are the layers left.
class IceBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::IceBlocker;

    explicit IceBlocker(int level = 1);
    void Init(engine::Ref<IceView> view); // once it lies over its piece

    void OnUpdate(float deltaTime) override;
    void OnSlotComponentMadeATransformChange(SlotComponent& component) override;
    void Wobble(const WobbleAnimationSettings* settings) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    engine::Ref<IceView> iceBehaviour;
    WobbleAnimation wobbleAnimation;
};

} // namespace ZVMatch3
