/*
 * Links a piece and its cell in both directions. SetChip takes the piece out of its former cell
 * and keeps the board's record in step.
 */
#include "classic/board/slot_for_chip.h"

#include "classic/board/board_manager.h"
#include "classic/pieces/chip.h"

namespace classic {

using engine::Ref;

void SlotForChip::Created() { slot = object->Get<Slot>(); }

Ref<Slot> SlotForChip::operator[](Side side) const { return slot ? (*slot)[side] : Ref<Slot>(); }

void SlotForChip::SetChip(Ref<Chip> piece) {
    if (!piece) return;
    // In a swap, the piece pushed out forgets this cell, so its later move to the other one
    // doesn't empty this one again.
    if (chip && chip != piece) chip->parentSlot = nullptr;
    chip = piece;
    piece->object->SetParent(object);
    const Ref<SlotForChip> before = piece->parentSlot;
    if (before && before.Get() != this && before->chip == piece) {
        before->chip = nullptr;
        BoardManager::NoteChip(*before->slot, -1);
    }
    piece->parentSlot = this;
    // A piece to be brought down is recorded by its type, not its id.
    const int id = piece->chipType == ChipType::BringDown ? int(ChipType::BringDown) : piece->id;
    if (slot) BoardManager::NoteChip(*slot, id);
}

std::optional<Solution> SlotForChip::MatchAnaliz(bool cpuAI) const {
    return slot ? MatchGrid::OfBoard().MatchAnaliz(slot->x, slot->y, cpuAI) : std::nullopt;
}

} // namespace classic
