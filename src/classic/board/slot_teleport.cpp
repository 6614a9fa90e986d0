/*
 * Passes a resting piece from this cell to the free cell that targetID names, once gravity may
 * act.
 */
#include "classic/board/slot_teleport.h"

#include "classic/board/board_manager.h"
#include "classic/input/animation_assistant.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"

namespace classic {

// Ids start at 1 and run along rows of 12: 12 gives (11, 0), 13 gives (0, 1) and 30 gives (5, 2).
BoardPosition SlotTeleport::ConvertIDtoPosition(int teleportID) {
    constexpr int columns = 12;
    return {(teleportID - 1) % columns, (teleportID - 1) / columns};
}

void SlotTeleport::Created() { slot = object->Get<Slot>(); }

void SlotTeleport::Started() {
    const BoardPosition at = ConvertIDtoPosition(targetID);
    target = BoardManager::main()->GetSlot(at.x, at.y);
    if (target) target->teleportTarget = true;
}

void SlotTeleport::Update() {
    const auto game = GameMain::main();
    if (!target || !slot || !game || !game->CanIGravity() || target->GetChip() || slot->block) return;
    const auto chip = slot->GetChip();
    if (!chip || !chip->canMove || !chip->IsAtRest()) return;
    const double now = engine::App::Get().clock.time;
    // The time is taken only when a piece is really sent, so two sendings lie at least 0.15
    // seconds apart.
    if (now - lastTime < delay) return;
    lastTime = now;
    if (auto swaps = AnimationAssistant::main()) swaps->TeleportChip(chip, target);
}

} // namespace classic
