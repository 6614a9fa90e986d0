#pragma once

#include <vector>

#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

class Chip;
class Slot;

// Decides when a generator drops another falling element: one for each that has reached an exit, of the same
// tag, at the pace of the level.
class ExtraFallingChips {
public:
    struct FallingChipCreation {
        Slot* slot = nullptr;
        int userMovesCount = 0;
        int slotCreatedChipsNum = 0;
        int chipTag = 0;
    };
    struct FallingChipPickup {
        int chipTag = 0;
    };

    std::vector<FallingChipCreation> createdList;
    std::vector<FallingChipPickup> pickedUpList;

    void Init(const ExtraFallingElements& elements) { setup = &elements; }
    int GeneratedFallingChips() const { return int(createdList.size()); }
    int GeneratedFallingChipsForTag(int chipTag) const;
    int PickedUpChipsForTag(int chipTag) const;
    int LastSlotCreatedChipsNum(const Slot* slot) const; // -1 if it never made one

    bool ShouldGenerateExtraFallingChip(const Slot& slot) const;
    void OnExtraFallingChipGenerated(Slot& slot);
    void OnFallingElementPickup(const Chip& chip);

private:
    const ExtraFallingElements* setup = nullptr; // the played level's
};

} // namespace ZVMatch3
