#pragma once

#include "match3/board/cells/slot_component.h"

namespace ZVMatch3 {

// A slate under a cell's contents, broken when the cell is destroyed: layer by layer over a buried element,
// at once elsewhere. `blockerLevel` are the layers left.
class SlotColorSlate final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::SlotColorSlate;

    explicit SlotColorSlate(int level = 1);

    void AddToGoalsAtStart(Match3Goals& goals) override;
    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const override;
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;

private:
    void DestroyLayer(const SharedDestroyParams& destroyParams); // all of them where nothing is buried
};

} // namespace ZVMatch3
