/*
 * Fills an empty cell with a new piece, looked at in each update. A piece still wanted for the
 * goal goes first, then the cell's special or ordinary list, and a simple piece comes if neither
 * gave one. New pieces start one cell upstream of the slot, hidden by the mask there, and fall in
 * from that place.
 */
#include "classic/board/slot_generator.h"

#include "classic/board/board_manager.h"
#include "classic/content/look.h"
#include "classic/levels/level_codes.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"

namespace classic {

using engine::Ref;
using engine::Vec3;

void SlotGenerator::Created() { slot = object->Get<Slot>(); }

Vec3 SlotGenerator::Above() const {
    return slot->object->Position() + BoardManager::slotoffset * Utils::WayTo(slot->GetSideSlotHead());
}

void SlotGenerator::Update() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    if (!game || !board || !board->boardData || !slot) return;
    game->isJustGenerateChip = false;
    if (!game->CanIGravity() || slot->GetChip() || slot->block || slot->IsPausingGravity()) return;
    const bool isWanted = DropWanted();
    // The list is asked only when no wanted piece came, so a wanted one doesn't use up an entry.
    if (!isWanted && !DropListed()) board->GetNewSimpleChip(slot->x, slot->y, Above());
    const auto made = slot->GetChip();
    if (made) SetMasking(made->object, engine::Masking::VisibleInside); // until it lands
    if (isWanted) return;

    // Right behind the one that still falls before it.
    const auto below = slot->GetNearSlotDropDown();
    const auto before = below ? below->GetChip() : Ref<Chip>();
    // Two pieces in a row keep one cell between them: the new one is set behind the place where
    // the other is now, not behind its cell.
    if (made && before && before->IsMoving())
        made->FallWith(*before, before->object->Position() +
                                    BoardManager::slotoffset * Utils::WayTo(slot->GetSideSlotHead()));
    game->isJustGenerateChip = true;
}

// What is to be brought down comes first, as long as too little of it is there.
bool SlotGenerator::DropWanted() {
    const auto board = BoardManager::main();
    GoalCounters& goals = *GameMain::main()->goals;
    // With a target of 5, 3 created and 4 remaining, one has been brought down and 3 + 4 - 5 = 2
    // are on the board. Another comes if more than 2 are to be kept there.
    const int onBoard =
        goals.createdBringDownCount + goals.targetBringDownRemainCount - goals.targetBringDownCount;
    if (!board->bringDownGenerator(slot->x, slot->y) ||
        onBoard >= board->level->keepShowBringDownObjectCount ||
        goals.createdBringDownCount >= goals.targetBringDownCount)
        return false;
    if (board->level->target == GoalTarget::BringDown)
        return bool(board->GetBringDownChip(slot->x, slot->y, Above()));
    if (board->level->target == GoalTarget::CollectCracker && GameMain::main()->canMakeOreoCracker)
        return bool(board->GetOreoCrackerChip(slot->x, slot->y, Above()));
    return false;
}

namespace {

// One of a special list, by weight.
const MapDataDropProbBlock* Draw(const MapDataGeneratorSpecialDrop& list) {
    int drawn = engine::App::Get().random.Range(0, list.totalProb);
    for (const MapDataDropProbBlock& each : list.dropBlocks) {
        // With weights 20 and 30, a draw of 35 passes the first, leaves 15 and takes the second.
        if (drawn < each.prob) return &each;
        drawn -= each.prob;
    }
    return nullptr;
}

} // namespace

bool SlotGenerator::DropListed() {
    const auto board = BoardManager::main();
    const BoardPosition at(slot->x, slot->y);
    const auto special = board->dicGeneratorSpecialDrop.find(at);
    // A cell with a special list doesn't turn to the ordinary one: when this gives nothing, Update
    // makes a simple piece.
    if (special != board->dicGeneratorSpecialDrop.end()) {
        if (special->second.totalProb <= 0 || GameMain::main()->isGameResult) return false;
        const MapDataDropProbBlock* drawn = Draw(special->second);
        return drawn && drawn->chipType != ChipType::ChamelonChip &&
               Drop(drawn->chipType, std::max(drawn->chipColor - 1, 0));
    }
    const auto list = board->dicGeneratorDrop.find(at);
    if (list == board->dicGeneratorDrop.end() || generatorDropIndex >= MaxDropList) return false;
    // The place in the list moves on even if no piece can be made. Colours count from 1 here, so 3
    // becomes 2, and 0 asks for a random one.
    const MapDataDropBlock& next = list->second.dropBlocks[generatorDropIndex++];
    return Drop(next.chipType, next.chipColor > 0 ? next.chipColor - 1 : board->boardData->GetRandomChip());
}

bool SlotGenerator::Drop(ChipType type, int color) {
    const auto board = BoardManager::main();
    const Powerup kind = ChipTypeToPowerup(type);
    const auto made = kind == Powerup::None ? board->GetNewSimpleChip(slot->x, slot->y, Above(), color)
                                            : board->AddPowerup(slot->x, slot->y, kind, color);
    // AddPowerup is given no starting place, so the piece is put above the cell here.
    if (made) made->object->SetPosition(Above());
    return bool(made);
}

} // namespace classic
