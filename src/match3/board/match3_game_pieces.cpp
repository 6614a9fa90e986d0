/*
 * Makes the chips that go into slots. The public makers differ only in what they pass to AddChip:
 * a colour comes from CreateChipInSlot alone, a level from CreateCharacterInSlot alone, and the
 * rest get Unknown and 0.
 */
#include "match3/board/match3_game.h"

// Pieces, as construction, generators and effects make them.

namespace ZVMatch3 {

Chip* Match3Game::AddChip(Slot& slot, ChipType chipType, ItemColor itemColor, int itemLevel) {
    auto* chip = board.New<Chip>();
    chip->Init(chipType, itemColor);
    chip->itemLevel = itemLevel;
    chip->lastConnectedSlot = &slot;
    // Added last, so that the slot receives a chip whose type, colour and level are already set.
    slot.AddComponent(chip);
    return chip;
}

Chip* Match3Game::CreateFallingElement(Slot& slot, ChipType chipType) {
    return AddChip(slot, chipType, ItemColor::Unknown, 0);
}

Chip* Match3Game::CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel) {
    return AddChip(slot, chipType, ItemColor::Unknown, itemLevel);
}

Chip* Match3Game::CreatePowerupInSlot(Slot& slot, ChipType chipType) {
    return AddChip(slot, chipType, ItemColor::Unknown, 0);
}

Chip* Match3Game::CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor) {
    return AddChip(slot, chipType, itemColor, 0);
}

} // namespace ZVMatch3
