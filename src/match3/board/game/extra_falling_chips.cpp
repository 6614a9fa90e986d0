/*
 * Logs falling elements dropped and picked up, and from both lists decides whether a generator may
 * drop the next. The length of createdList is also the index of the next entry in the level's
 * list, across tags, so each drop must be reported or the same entry would be used again.
 */
#include "match3/board/game/extra_falling_chips.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {
namespace {

template <class Record>
int CountTag(const std::vector<Record>& records, int chipTag) {
    return int(std::ranges::count(records, chipTag, &Record::chipTag));
}

} // namespace

int ExtraFallingChips::GeneratedFallingChipsForTag(int chipTag) const {
    return CountTag(createdList, chipTag);
}

int ExtraFallingChips::PickedUpChipsForTag(int chipTag) const { return CountTag(pickedUpList, chipTag); }

int ExtraFallingChips::LastSlotCreatedChipsNum(const Slot* slot) const {
    int last = -1;
    for (const FallingChipCreation& creation : createdList)
        if (creation.slot == slot) last = std::max(last, creation.slotCreatedChipsNum);
    return last;
}

bool ExtraFallingChips::ShouldGenerateExtraFallingChip(const Slot& slot) const {
    const int tag = slot.generatorSettings.chipTag;
    if (!setup || GeneratedFallingChipsForTag(tag) >= PickedUpChipsForTag(tag)) return false;
    if (createdList.size() >= setup->fallingElementsList.size()) return false;
    const ExtraFallingElement& next = setup->fallingElementsList[createdList.size()];
    // A slot that has made none counts from -1, so with a minimum of 5 its first may come after 4
    // created chips, and a later one 5 after the last.
    return slot.game.board.userMovesCount >= next.minMovesBeforeActive &&
           slot.createdChips - LastSlotCreatedChipsNum(&slot) >= next.minCreatedChipsBeforeReactivate;
}

void ExtraFallingChips::OnExtraFallingChipGenerated(Slot& slot) {
    createdList.push_back(
        {&slot, slot.game.board.userMovesCount, slot.createdChips, slot.generatorSettings.chipTag});
}

void ExtraFallingChips::OnFallingElementPickup(const Chip& chip) { pickedUpList.push_back({chip.chipTag}); }

} // namespace ZVMatch3
