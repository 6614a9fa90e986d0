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

// Hits whatever the cell holds: ground, piece, then blocker. A place without a cell has none of
// these, but a radius hit there still reaches the blockers beside it.
bool BoardManager::SlotCrush(int x, int y, const Hit& hit) {
    // Regions are told before the test of canBeCrush, so they also learn of hits on cells that
    // refuse them.
    for (auto& region : boardData->listMovingSlot) region.CheckTriggerCrushSlot(x, y);
    for (auto& region : boardData->listRotationSlot) region.CheckTriggerCrushSlot(x, y);

    const auto slot = GetSlot(x, y);
    if (slot && !slot->canBeCrush) return false;
    const auto block = GetBlock(x, y);
    // A blocker that holds a piece keeps the hit to itself: those beside it are spared.
    const bool radius = hit.radius && !(block && IsBlockTypeIncludingChip(block->blockType));
    // The blocker was looked up before anything was hit, so it shields the ground even if this
    // very hit destroys it.
    if (slot && !block) CrushGround(*slot, hit.doPaintJelly);
    if (!hit.includeCrushChip)
        SetScore(x, y, hit.scoreType, -1, hit.addScoreBlockCount); // of what has gone off here
    else if (slot)
        CrushPiece(*slot, hit);
    return BlockCrush(x, y, radius, hit.fromCrushId, hit.subId);
}

// What lies under the piece: jelly comes, or a layer of rock candy goes.
void BoardManager::CrushGround(Slot& slot, bool doPaintJelly) {
    if (level->target == GoalTarget::Jelly) {
        if (doPaintJelly) slot.jelly->PaintJelly();
    } else if (level->target != GoalTarget::RescueVS || GameMain::main()->currentTurn == VSTurn::Player) {
        // In a RescueVS level the rock candy goes only in the player's turn; with other goals,
        // except Jelly, it goes at each hit.
        slot.RockCandyCrush();
    }
}

void BoardManager::CrushPiece(Slot& slot, const Hit& hit) {
    auto chip = slot.GetChip();
    if (!chip || chip->IsMuteki()) return;
    // Scored before a line bomb is exchanged below, with the colour of the piece that was hit.
    SetScore(slot.x, slot.y, hit.scoreType, chip->id, hit.addScoreBlockCount);
    if (!chip->destroying) { // a line bomb that is hit along its own line fires across it
        const bool isAcross = hit.crushDir == Side::Right || hit.crushDir == Side::Left;
        const bool isUpright = hit.crushDir == Side::Top || hit.crushDir == Side::Bottom;
        if (chip->chipType == ChipType::HBomb && isAcross)
            chip = AddPowerup(slot.x, slot.y, Powerup::ColorVBomb);
        else if (chip->chipType == ChipType::VBomb && isUpright)
            chip = AddPowerup(slot.x, slot.y, Powerup::ColorHBomb);
    }
    // The exchange may have given no piece, so it is tested again.
    if (chip) chip->DestroyChip(hit.fromCrushId, hit.crushDir);
}

void BoardManager::DelaySlotCrush(float delay, int x, int y, const Hit& hit) {
    Run(CrushLater(delay, x, y, hit));
}

// The hit is taken by value because the routine outlives the caller's reference.
engine::Routine BoardManager::CrushLater(float delay, int x, int y, Hit hit) {
    // Nothing falls before, or it would hit what has come there.
    Busy coming(&BusyCounters::matching), drop(&BusyCounters::locksDrop);
    // Both holds last until the routine ends, so they also cover the hit itself.
    co_await engine::Seconds{delay};
    SlotCrush(x, y, hit);
}

bool BoardManager::BlockCrush(int x, int y, bool radius, int fromCrushId, int subId) {
    const auto slot = GetSlot(x, y);
    if (slot && !slot->canBeCrush) return false;
    // A blocker on the cell itself takes the hit alone; its neighbours are tried only when there
    // is none.
    if (radius && !(slot && slot->block))
        for (Side side : Utils::straightSides) {
            const auto near = GetNearSlot(x, y, side);
            if (near && near->canBeCrush && near->block && near->block->CanBeCrushedByNearSlot())
                near->block->BlockCrush(fromCrushId, subId);
        }
    if (!slot || !slot->block) return false;
    // Read before the hit, which may change it. A blocker that was already going does not count as
    // having taken this one.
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
    // With 2 extra blocks and a combo of 3 this is (unit + 2 * base) * 3. A negative count adds
    // nothing, and bonus time leaves the combo out.
    int points = ScoreManager::GetScoreUnit(scoreType) +
                 std::max(addScoreBlockCount, 0) * ScoreManager::baseBlockScore;
    if (!game->isBonusTime && game->ComboCount >= 2) points *= game->ComboCount;
    game->SetScore(game->Score() + points);
    ScoreEffect::SetScoreEffect(points, slot->object->Position(), colorId);
}

void BoardManager::RefreshNearSlots() {
    for (auto& [key, slot] : slots)
        if (slot) slot->ForgetNeighbours();
    // Neighbours are found by each cell's own x and y, so whoever moves cells must update those
    // and the keys first.
    for (auto& [key, slot] : slots)
        if (slot)
            for (Side side : Utils::allSides)
                slot->nearSlot[size_t(side)] = GetNearSlot(slot->x, slot->y, side);
    RefreshTunnelWall();
    RefreshWall();
    SlotGravity::Reshading();
}

void BoardManager::RefreshWall() {
    // An entry whose wall is gone is passed over.
    for (auto& wall : listWall)
        if (wall) wall->Initialize();
}

} // namespace classic
