#pragma once

#include <vector>

#include "core/player/item_color.h"
#include "match3/board/cells/slot_component.h"
#include "match3/board/pieces/wobble_animation.h"

namespace ZVMatch3 {

// Three pots. Each hit makes one bloom; at the third the flowers fly to pieces of the board.
class GrowingElementChip final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::GrowingElementChip;

    explicit GrowingElementChip(ItemColor itemColor = ItemColor::Uncolored);

    const ItemColor itemColor; // of all its flowers; Unknown and Uncolored leave them the pieces'
    int currentLevel = 0;      // pots in bloom

    // Where a flower goes, chosen when it sets out; none if there is no cell for it.
    Slot* RandomDesiredSlot() const;

    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;
    void OnUpdate(float deltaTime) override;
    void Wobble(const WobbleAnimationSettings* settings) override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams& destroyParams) override;

private:
    bool IsGeneratingSpecificColor() const {
        return itemColor != ItemColor::Unknown && itemColor != ItemColor::Uncolored;
    }

    // The cells that can take a flower, those with a piece or those without, in a random order.
    const std::vector<Slot*>& ShuffledTargets(bool withChip) const;
    void UpdateLevel(const SharedDestroyParams& destroyParams);
    void CreateFlowers();
    void VisualUpdate();

    WobbleAnimation wobbleAnimation;
    mutable std::vector<Slot*> targets; // reused, so that a flower sets out without allocating
};

} // namespace ZVMatch3
