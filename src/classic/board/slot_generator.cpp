#include "classic/board/slot_generator.h"

#include "classic/board/board_manager.h"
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
    if (DropWanted()) return;
    DropNext();

    // Right behind the one that still falls before it.
    const auto made = slot->GetChip();
    const auto below = slot->GetNearSlotDropDown();
    const auto before = below ? below->GetChip() : Ref<Chip>();
    if (made && before && before->IsMoving())
        made->FallWith(*before, before->object->Position() +
                                    BoardManager::slotoffset * Utils::WayTo(slot->GetSideSlotHead()));
    game->isJustGenerateChip = true;
}

// What is to be brought down comes first, as long as too little of it is there.
bool SlotGenerator::DropWanted() {
    const auto board = BoardManager::main();
    GoalCounters& goals = *GameMain::main()->goals;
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

void SlotGenerator::DropNext() {
    const auto board = BoardManager::main();
    const BoardPosition at(slot->x, slot->y);
    const auto drop = [&](ChipType type, int color) {
        const Powerup kind = ChipTypeToPowerup(type);
        const auto made = kind == Powerup::None ? board->GetNewSimpleChip(at.x, at.y, Above(), color)
                                                : board->AddPowerup(at.x, at.y, kind, color);
        if (made) made->object->SetPosition(Above());
        return bool(made);
    };
    const auto special = board->dicGeneratorSpecialDrop.find(at);
    if (special != board->dicGeneratorSpecialDrop.end()) {
        if (special->second.totalProb > 0 && !GameMain::main()->isGameResult) {
            int drawn = engine::App::Get().random.Range(0, special->second.totalProb);
            for (const MapDataDropProbBlock& each : special->second.dropBlocks) {
                if (each.prob <= 0 || (drawn -= each.prob) >= 0) continue;
                if (each.chipType != ChipType::ChamelonChip &&
                    drop(each.chipType, std::max(each.chipColor - 1, 0)))
                    return;
                break;
            }
        }
    } else if (auto list = board->dicGeneratorDrop.find(at);
               list != board->dicGeneratorDrop.end() && generatorDropIndex < MaxDropList) {
        const MapDataDropBlock& next = list->second.dropBlocks[generatorDropIndex++];
        if (drop(next.chipType, next.chipColor > 0 ? next.chipColor - 1 : board->boardData->GetRandomChip()))
            return;
    }
    board->GetNewSimpleChip(at.x, at.y, Above());
}

} // namespace classic
