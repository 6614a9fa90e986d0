/*
 * Scrolls the board of a digging level, one line at a time. ProcessDigMoveNextLine raises the
 * level's line index and runs ProcessDigBoard, again and again while the digging condition holds
 * and lines are left. A step moves the cells with MoveSlot, sends those at the far edge off with
 * Leave and fills the last line with NewCell. The index must be raised first, since NewCell picks
 * its line by it. Keys, record and each cell's x and y change at once; only the picture slides
 * afterwards.
 */
#include "classic/board/digging.h"

#include <cmath>

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/board/slot_generator.h"
#include "classic/content/effects.h"
#include "classic/content/look.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/simple_chip.h"
#include "classic/play/board_events.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;

bool Digging::IsDigBlock(int x, int y) {
    const auto block = BoardManager::main()->GetBlock(x, y);
    // Two ranges of the enum, ends included, so a kind added between these values counts as a dig
    // block too.
    return block && ((block->blockType >= IBlockType::Digging_HP1 &&
                      block->blockType <= IBlockType::Digging_HP3_Bomb3) ||
                     (block->blockType >= IBlockType::Digging_HP1_Treasure_G1 &&
                      block->blockType <= IBlockType::Digging_HP3_Treasure_G3));
}

// Measures how far dig blocks reach from the edge that the scroll direction counts from. Scrolling
// up, a block in row 3 gives 3. The result is 0 for an unknown direction and for no block at all,
// just as for blocks in the first line only.
int Digging::SearchHighestDigBlock() const {
    const int direction = BoardManager::main()->level->diggingScrollDirection;
    if (direction < MapData::ScrollUp || direction > MapData::ScrollLeft) return 0;
    int highest = 0;
    for (int x = 0; x < MaxWidth; x++)
        for (int y = 0; y < MaxHeight; y++) {
            // The entries must keep the order of the direction constants, as the direction minus
            // ScrollUp picks one.
            const int reach[] = {y, MaxHeight - 1 - y, x, MaxWidth - 1 - x}; // by the direction
            if (IsDigBlock(x, y)) highest = std::max(highest, reach[direction - MapData::ScrollUp]);
        }
    return highest;
}

bool Digging::DigCheckLineDataIndexEnd() const {
    const MapData& level = *BoardManager::main()->level;
    const int lines = level.diggingScrollDirection <= MapData::ScrollDown ? level.heightDig : level.widthDig;
    // An index equal to the number of lines still passes: with 12 lines, 12 goes on and 13 ends
    // it.
    return level.currentLineDataIndex > lines;
}

engine::Routine Digging::ProcessDigMoveNextLine() {
    // A second call during a step would move cells that are still sliding.
    if (isProcessDigBoard) co_return;
    const auto game = GameMain::main();
    // The condition is tested only after a step, so a call moves at least one line if one is left.
    do {
        co_await engine::NextFrame{};
        BoardManager::main()->level->currentLineDataIndex++;
        if (DigCheckLineDataIndexEnd()) co_return;
        co_await ProcessDigBoard();
    } while (!game->isGameResult && game->events->CheckDiggingCondition());
}

// All cells go one step on, those at the far edge first, so that none lands on one that is still there.
engine::Routine Digging::ProcessDigBoard() {
    const auto board = BoardManager::main();
    const auto events = GameMain::main()->events;
    BoardHold hold;
    Busy moving(&BusyCounters::animate);
    isProcessDigBoard = true;
    game::SoundSFX::Play(game::SFXIndex::DigLine);
    const BoardPosition step = board->level->GetDiggingDirectionXYDelta();
    for (int i = 0; i < MaxWidth; i++)
        for (int k = 0; k < MaxHeight; k++) {
            // For a step of (0, 1) y runs from MaxHeight - 1 down to 0: the top cell leaves, then
            // the one below takes its key.
            const int x = step.x > 0 ? MaxWidth - 1 - i : i, y = step.y > 0 ? MaxHeight - 1 - k : k;
            if (BoardManager::IsInside(x + step.x, y + step.y))
                MoveSlot(x, y, x + step.x, y + step.y, events->movingSlotTime, events->movingSlotEase);
            else if (auto slot = board->GetSlot(x, y))
                Run(Leave(slot, board->GetSlot(x - step.x, y - step.y), step));
            // Comes after the move, because NewCell does nothing while the place is still taken.
            if (board->level->DigCheckLastLine(x, y)) NewCell(x, y);
        }
    // The cells already have their new keys here, so neighbours are right before the sliding ends.
    board->RefreshNearSlots();
    co_await Seconds{events->movingSlotTime};
    co_await engine::NextFrame{};
    isProcessDigBoard = false;
}

// Off the board, where it ends. What lets pieces in stays at the edge.
engine::Routine Digging::Leave(Ref<Slot> slot, Ref<Slot> next, BoardPosition step) {
    const auto board = BoardManager::main();
    const auto events = GameMain::main()->events;
    const BoardPosition at(slot->x, slot->y);
    // The key must be free before the cell behind takes it in the same pass; erased later, it
    // would remove that newcomer from the board.
    board->slots.erase(BoardManager::Key(at.x, at.y));
    // `next` is the cell behind, which is about to stand at the edge. It takes over the generator
    // unless it has one.
    if (slot->generator && next && !next->generator) {
        next->generator = true;
        next->object->Add<SlotGenerator>();
    }
    SetMasking(slot->object, engine::Masking::VisibleInside);
    const float time = events->movingSlotTime;
    engine::MoveLocal(slot, BoardManager::LocalPositionOf(at.x + step.x, at.y + step.y), time)
        .SetEase(events->movingSlotEase);
    co_await Seconds{time};
    if (!slot) co_return;
    // Unmasked before its children go back to the pool, so they are not masked when used again.
    // They must leave before the cell is destroyed, or they would go with it.
    SetMasking(slot->object, engine::Masking::None);
    ChildrenToPool(*slot->object);
    engine::Destroy(slot->object);
}

namespace {

// What the large grid tells of a cell, for its place on the board.
void CopyRecord(const MapData& level, BoardPosition from, MapBoardData& map, int x, int y) {
    // Blockers and pieces are not copied here; NewCell makes them itself. The ground must be in
    // the record before NewSlot reads it.
    map.slots(x, y) = true;
    map.rockCandyTile(x, y) = level.rockCandyTileDig(from.x, from.y);
    map.dropDirection(x, y) = level.dropDirectionDig(from.x, from.y);
    map.dropLock(x, y) = level.dropLockDig(from.x, from.y);
    map.param1(x, y) = level.param1Dig(from.x, from.y);
    map.param2(x, y) = level.param2Dig(from.x, from.y);
}

} // namespace

// The next line comes in from beyond the edge.
void Digging::NewCell(int x, int y) {
    const auto board = BoardManager::main();
    const auto events = GameMain::main()->events;
    const MapData& level = *board->level;
    const BoardPosition from = level.TransformXYConsiderCurrentLineDataIndex(x, y),
                        step = level.GetDiggingDirectionXYDelta();
    if (!level.blocksDig.Has(from.x, from.y) || board->GetSlot(x, y)) return;
    CopyRecord(level, from, *board->boardData, x, y);
    // The shade follows the large grid and not the board, so the pattern goes on as lines scroll:
    // (3, 5) gives 8 % 2 = 0, and (3, 6) in the next line gives 1.
    const Ref<Slot> slot = board->NewSlot(x, y, false, (from.x + from.y) % 2);

    const IBlockType block = level.blocksDig(from.x, from.y);
    board->CompatibleCreateBlock(x, y, block);
    if (MapBoardData::IsChip(board->boardData->GetChipDig(from.x, from.y)) &&
        (block == IBlockType::None || IsBlockTypeIncludingChip(block)))
        if (auto made = board->GetNewSimpleChip(x, y, slot->object->Position()))
            made->object->SetLocalPosition(Vec3(0));
    // Last, since a powerup takes the place of the piece made above.
    if (Powerup power = level.powerUpsDig(from.x, from.y); power != Powerup::None)
        board->AddPowerup(x, y, power);

    const Vec3 place = slot->object->LocalPosition();
    // Everything was made at the final place and hangs on the cell; now it all goes one step back
    // and slides in. For a step of (0, 1) it starts one row lower.
    slot->object->SetLocalPosition(BoardManager::LocalPositionOf(x - step.x, y - step.y));
    SetMasking(slot->object, engine::Masking::VisibleInside);
    engine::MoveLocal(slot, place, events->movingSlotTime)
        .SetEase(events->movingSlotEase)
        .OnComplete(slot, [](Slot& here) { SetMasking(here.object, engine::Masking::None); });
}

// Moves a cell in the map, the record and its own x and y, then lets it slide, and returns how
// long that takes. The target should be free, as its entry is overwritten. Neighbours are not
// renewed here; ProcessDigBoard does that once for all cells.
float Digging::MoveSlot(int fromX, int fromY, int targetX, int targetY, float movingTime,
                        engine::Ease easeType) {
    const auto board = BoardManager::main();
    const Ref<Slot> slot = board->GetSlot(fromX, fromY);
    if (!slot || !BoardManager::IsInside(targetX, targetY)) return movingTime;
    board->slots.erase(BoardManager::Key(fromX, fromY));
    board->slots[BoardManager::Key(targetX, targetY)] = slot;
    MapBoardData& map = *board->boardData;
    const auto carry = [&](auto& grid) {
        grid(targetX, targetY) = grid(fromX, fromY);
        // The old place is emptied, so the record does not tell of the same thing twice.
        grid(fromX, fromY) = {};
    };
    carry(map.slots);
    carry(map.chips);
    carry(map.blocks);
    carry(map.tunnel);
    map.safeObsSlot(targetX, targetY) = map.safeObsSlot(fromX, fromY);
    slot->x = targetX;
    slot->y = targetY;

    const Vec3 place = BoardManager::LocalPositionOf(targetX, targetY);
    // The time grows with the cube root of the distance: one cell takes movingTime, a way of 8
    // cells only twice as long.
    const float duration = movingTime * std::cbrt(glm::distance(slot->object->LocalPosition(), place) /
                                                  BoardManager::slotoffset);
    engine::MoveLocal(slot, place, duration).SetEase(easeType);
    return duration;
}

} // namespace classic
