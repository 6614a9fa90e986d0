#pragma once

#include "match3/board/cells/slot_component.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// A buried element on a belt: it fills one cell and travels with it.
class SlotBurriedElement final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::SlotBurriedElement;

    explicit SlotBurriedElement(const LevelDefinition::BurriedElement& element);

    const LevelDefinition::BurriedElement elementDefinition;

    void AddToGoalsAtStart(Match3Goals& goals) override;
    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
};

} // namespace ZVMatch3
