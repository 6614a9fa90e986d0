#pragma once

#include "match3/board/cells/slot_component.h"
#include "match3/board/pieces/wobble_animation.h"

namespace ZVMatch3 {

// A rock in place of a piece. Power-ups break its layers; the last one also breaks beside a match.
// `blockerLevel` are the layers left.
class RockBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::RockBlocker;

    struct InitArguments {
        int level = 0;            // it has one layer more
        bool cancelsSnow = false; // a hit that breaks nothing, or all of it, stops this move's bubbles
        int sortingOrder = 10;
    };

    explicit RockBlocker(const InitArguments& arguments);

    void AddToGoalsAtStart(Match3Goals& goals) override;
    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;
    void OnUpdate(float deltaTime) override;
    void Wobble(const WobbleAnimationSettings* settings) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    SlotDestroyResolution DestroyLayer(const SharedDestroyParams& destroyParams);
    void CancelSnow(Slot& at) const;

    const bool cancelsSnow;
    WobbleAnimation wobbleAnimation;
};

} // namespace ZVMatch3
