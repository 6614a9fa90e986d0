// How cells are hit, and what follows when they have moved.

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/board/wall.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"

namespace classic {

using engine::Ref;

bool BoardManager::SlotCrush(int x, int y, const Hit& hit) {
    for (auto& region : boardData->listMovingSlot) region.CheckTriggerCrushSlot(x, y);
    for (auto& region : boardData->listRotationSlot) region.CheckTriggerCrushSlot(x, y);

    bool radius = hit.radius;
    const auto slot = GetSlot(x, y);
    if (slot) {
        if (!slot->canBeCrush) return false;
        if (slot->block)
            radius = radius && !IsBlockTypeIncludingChip(slot->block->blockType);
        else if (level->target == GoalTarget::Jelly) {
            if (hit.doPaintJelly) slot->jelly->PaintJelly(true);
        } else if (level->target != GoalTarget::RescueVS || GameMain::main()->currentTurn == VSTurn::Player)
            slot->RockCandyCrush();
    }
    auto chip = slot ? slot->GetChip() : Ref<Chip>();
    if (!hit.includeCrushChip) {
        SetScore(x, y, hit.scoreType, -1, hit.addScoreBlockCount); // of what has gone off here
    } else if (chip && !chip->IsMuteki()) {
        SetScore(x, y, hit.scoreType, chip->id, hit.addScoreBlockCount);
        // A line bomb that is hit along its own line fires across it.
        const bool across = hit.crushDir == Side::Right || hit.crushDir == Side::Left;
        const bool upright = hit.crushDir == Side::Top || hit.crushDir == Side::Bottom;
        if (!chip->destroying && chip->chipType == ChipType::HBomb && across)
            chip = AddPowerup(x, y, Powerup::ColorVBomb);
        else if (!chip->destroying && chip->chipType == ChipType::VBomb && upright)
            chip = AddPowerup(x, y, Powerup::ColorHBomb);
        if (chip) chip->DestroyChip(hit.fromCrushId, hit.crushDir);
    }
    return BlockCrush(x, y, radius, hit.fromCrushId, hit.subId);
}

void BoardManager::DelaySlotCrush(float delay, int x, int y, const Hit& hit) {
    Run(CrushLater(delay, x, y, hit));
}

engine::Routine BoardManager::CrushLater(float delay, int x, int y, Hit hit) {
    // Nothing falls before, or it would hit what has come there.
    Busy coming(&BusyCounters::matching), drop(&BusyCounters::locksDrop);
    co_await engine::Seconds{delay};
    SlotCrush(x, y, hit);
}

bool BoardManager::BlockCrush(int x, int y, bool radius, int fromCrushId, int subId) {
    const auto slot = GetSlot(x, y);
    if (slot && !slot->canBeCrush) return false;
    if (radius && !(slot && slot->block))
        for (Side side : Utils::straightSides) {
            const auto near = GetNearSlot(x, y, side);
            if (near && near->canBeCrush && near->block && near->block->CanBeCrushedByNearSlot())
                near->block->BlockCrush(fromCrushId, subId);
        }
    if (!slot || !slot->block) return false;
    const bool wasDestroying = slot->block->destroying;
    slot->block->BlockCrush(fromCrushId, subId);
    return !wasDestroying;
}

void BoardManager::SetScore(int x, int y, ScoreType scoreType, int colorId, int addScoreBlockCount) {
    const auto game = GameMain::main();
    const auto slot = GetSlot(x, y);
    if (!slot || scoreType == ScoreType::None ||
        (level->target == GoalTarget::RescueVS && game->currentTurn == VSTurn::CPU))
        return;
    int points = ScoreManager::GetScoreUnit(scoreType) +
                 std::max(addScoreBlockCount, 0) * ScoreManager::baseBlockScore;
    if (!game->isBonusTime && game->ComboCount >= 2) points *= game->ComboCount;
    game->SetScore(game->Score() + points);
    ScoreEffect::SetScoreEffect(points, slot->object->Position(), colorId);
}

void BoardManager::RefreshNearSlots() {
    for (auto& [key, slot] : slots)
        if (slot) slot->ForgetNeighbours();
    for (auto& [key, slot] : slots)
        if (slot)
            for (Side side : Utils::allSides)
                slot->nearSlot[size_t(side)] = GetNearSlot(slot->x, slot->y, side);
    RefreshTunnelWall();
    RefreshWall();
    SlotGravity::Reshading();
}

void BoardManager::RefreshWall() {
    for (auto& wall : listWall)
        if (wall) wall->Initialize();
}

} // namespace classic
