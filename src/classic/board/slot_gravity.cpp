#include "classic/board/slot_gravity.h"

#include "classic/board/board_manager.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"

namespace classic {

using engine::Ref;

void SlotGravity::Created() { slot = object->Get<Slot>(); }

void SlotGravity::GravityReaction() {
    const auto game = GameMain::main();
    const Ref<Chip> chip = slot ? slot->GetChip() : Ref<Chip>();
    if (!chip || !chip->canMove || !game || !game->CanIGravity() || !chip->IsAtRest()) return;

    const Ref<Slot> below = slot->GetNearSlotDropDown();
    const bool isFacing = below && below->GetNearSlotDropDown() == slot; // they would pass it on for ever
    if (below && !isFacing && below->TakesChip() && !slot->IsExistDropWall()) {
        below->SetChip(chip);
        return;
    }
    if (slot->DropLock) return;
    Ref<Slot> left = slot->GetNearSlotDropDownLeft(), right = slot->GetNearSlotDropDownRight();
    if (!left && !right) return;
    if (engine::App::Get().random.Value() > 0.5f) std::swap(left, right);
    if (!Slide(left)) Slide(right);
}

bool SlotGravity::Slide(Ref<Slot> to) {
    if (!to || !to->TakesChip() || !to->GetShadow() || to->GetChipShadow()) return false;
    // Not up into a cell that is fed another way: from there the piece would come straight back.
    if (to->y > slot->y && to->dropDirection != slot->dropDirection) return false;
    to->SetChip(slot->GetChip());
    return true;
}

// Somewhere above it the way is closed. The whole board is looked at, whatever the cell: a single closed one
// opens the slanting ways of all.
void SlotGravity::Shading() {
    shadow = false;
    const auto board = BoardManager::main();
    if (!board) return;
    for (int x = 0; x < MaxWidth; x++)
        for (int y = 0; y < MaxHeight; y++) {
            const Ref<Slot> cell = board->GetSlot(x, y);
            if (cell && !cell->block && cell->teleportTarget) break;
            if (cell && cell->gravity && cell->GetNearSlotDropUp() && !cell->IsPausingGravity()) continue;
            shadow = true;
            return;
        }
}

void SlotGravity::Reshading() {
    const auto board = BoardManager::main();
    if (!board || !board->slotGroup) return;
    // All of them see the same.
    Ref<SlotGravity> first;
    for (const auto& [key, slot] : board->slots) {
        if (!slot || !slot->slotGravity) continue;
        if (!first) {
            first = slot->slotGravity;
            first->Shading();
        }
        slot->slotGravity->shadow = first->shadow;
    }
}

} // namespace classic
