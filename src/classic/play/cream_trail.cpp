/*
 * Once a frame, CreamTrailRoutine searches depth-first from the entry gate, filling cells as it
 * goes, until a path reaches an exit with nobody left to rescue. The passes share isChecked, which
 * keeps a cell from being searched twice in a frame. When the trail is connected and the turn has
 * settled, waitConnectedCreamTrail lets the last milk and collected items arrive and then moves to
 * the next map or clears the level. Apart from this, CheckRescueGingerMan frees a figure as soon
 * as no cell over it is covered.
 */
#include "classic/play/cream_trail.h"

#include <fmt/core.h>

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/board/map_change.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/sound/audio_manager.h"
#include "engine/motion/animator.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;

namespace {

bool TakesMilk(Ref<Slot> slot) { return slot && !slot->IsExistRockCandy() && !slot->isRailRoad; }

} // namespace

engine::Routine CreamTrail::CreamTrailRoutine() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    co_await Seconds{0.6};
    while (true) {
        // A new grid for each pass, as cells that were closed a frame ago may let milk through
        // now.
        isChecked = Grid<bool>(false);
        if (isConnectedCreamTrail && game->isTurnResultEnd)
            co_await waitConnectedCreamTrail();
        else if (!isConnectedCreamTrail)
            isConnectedCreamTrail =
                CheckCreamTrail(board->boardData->gateEnterX, board->boardData->gateEnterY) ||
                RemainCheckCreamTrail();
        // Called here for the filling it does; the result matters in waitConnectedCreamTrail.
        CheckRemainSlotHaveToFillMilk();
        co_await engine::NextFrame{};
    }
}

bool CreamTrail::CheckCreamTrail(int x, int y) {
    const auto board = BoardManager::main();
    if (!GameMain::main()->IsPlaying() || !isChecked.Has(x, y)) return false;
    // Marked before the search goes on to the neighbours, so a ring of open cells can't send it
    // round for ever.
    isChecked(x, y) = true;
    const Ref<Slot> slot = board->GetSlot(x, y);
    if (!TakesMilk(slot)) return false;
    slot->milk->FillMilk();
    if (slot->block) slot->block->Rescue();

    // It goes on from a cell that has begun to fill.
    if (slot->milk->IsEnableContinuousDiagonalFill())
        for (Side side : Utils::allSides) {
            const int nextX = x + Utils::SideOffsetX(side), nextY = y + Utils::SideOffsetY(side);
            if (slot->milk->IsOpen(side) && !isChecked(nextX, nextY) && CheckCreamTrail(nextX, nextY))
                return true;
        }
    // Reached when no neighbour led to the end. At an exit with friends still to rescue, the milk
    // counts as arrived but the result is false, so later frames search again.
    if (!board->boardData->IsExitPosition(x, y)) return false;
    isConnectedOnlyCreamTrail = true;
    return board->remainRescueFriendInBoard == 0;
}

// Starts again from filled cells that the search from the gate didn't reach in this frame. It
// relies on the marks of that search and so has to run after it.
bool CreamTrail::RemainCheckCreamTrail() {
    for (const auto& [key, slot] : BoardManager::main()->slots)
        if (slot && slot->IsFilledSweet && !isChecked(slot->x, slot->y) && CheckCreamTrail(slot->x, slot->y))
            return true;
    return false;
}

// Fills cells that can get milk from a neighbour, whether or not they lie on the way to the exit.
// The first side found decides: a straight one makes the result false, a diagonal one doesn't.
// Cells without a source don't hold up the end.
bool CreamTrail::CheckRemainSlotHaveToFillMilk() {
    bool isDone = true;
    for (const auto& [key, slot] : BoardManager::main()->slots) {
        if (!TakesMilk(slot) || slot->IsFilledSweet) continue;
        for (Side side : Utils::allSides) {
            if (!slot->milk->ComesFrom(side)) continue;
            slot->milk->FillMilk();
            if (!Utils::IsDiagonalSide(side)) isDone = false;
            break;
        }
    }
    return isDone;
}

engine::Routine CreamTrail::waitConnectedCreamTrail() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    if (board->level->target != GoalTarget::CreamTrail) co_return;
    co_await game->WaitIdle();
    // CreamTrailRoutine stands still while it awaits this, so the condition itself has to keep the
    // milk flowing.
    co_await engine::Until{[this, game] {
        return CheckRemainSlotHaveToFillMilk() && game->goals->IsCompletedThrowCollectItem() &&
               game->completeBombCandyFactory;
    }};
    // The waits above can outlast the level, and BeginAnew clears the flag.
    if (!isConnectedCreamTrail) co_return;
    co_await board->mapChange->GoNextMapOrClear();
    isConnectedCreamTrail = isConnectedOnlyCreamTrail = false;
}

// ---- figures under several cells

namespace {

// Whether something on the cell holds down what lies under it.
bool Covers(const Slot& cell) {
    const IBlockType block = cell.block ? cell.block->blockType : IBlockType::None;
    // Compares a range, so the drink types must stay next to each other in the enum, from the
    // first to the last named here.
    const bool isDrink = block >= IBlockType::SpriteDrink_1_HP1 && block <= IBlockType::SpriteDrink_6_HP3;
    return isDrink || IsBlockTypeIncludingChip(block) || cell.IsExistRockCandy();
}

} // namespace

void CreamTrail::CheckRescueGingerManEverywhere() {
    if (GameMain::main()->goals->Remaining(CollectBlockType::RescueGingerMan) <= 0) return;
    // Loops over a copy, so that a change to the slots meanwhile can't break the iteration.
    for (const auto& [key, slot] : std::map(BoardManager::main()->slots))
        if (slot) CheckRescueGingerMan(slot->x, slot->y);
}

void CreamTrail::CheckRescueGingerMan(int x, int y) {
    const auto board = BoardManager::main();
    const MapBoardData& map = *board->boardData;
    if (!map.rescueGinerManSize.Has(x, y)) return;
    const RescueGingerManSize size = map.rescueGinerManSize(x, y);
    if (size == RescueGingerManSize::Null) return;
    // Each cell knows its offset from the corner with the smallest x and largest y. Cell (4, 3)
    // with offsets 1 and 1 gives corner (3, 4); at two by two, the loops then check x 3 to 4 and y
    // 4 down to 3.
    const int cornerX = x - map.rescueGingerManSubPosX(x, y), cornerY = y + map.rescueGingerManSubPosY(x, y);
    const int width = Utils::GetRescueGingerManSizeWidth(size),
              height = Utils::GetRescueGingerManSizeHeight(size);
    for (int i = 0; i < width; i++)
        for (int k = 0; k < height; k++) {
            const auto slot = board->GetSlot(cornerX + i, cornerY - k);
            if (slot && Covers(*slot)) return;
        }
    const auto found = board->ObjRescueGingerMan.find(fmt::format("{}x{}", cornerX, cornerY));
    if (found == board->ObjRescueGingerMan.end()) return;
    Run(AnimateRescueGingerManObject(found->second, size));
    // Once erased, the figure isn't found again from its other cells, so it is collected once.
    board->ObjRescueGingerMan.erase(found);
}

engine::Routine CreamTrail::AnimateRescueGingerManObject(Ref<SceneObject> figure, RescueGingerManSize size) {
    if (!figure) co_return;
    const auto goals = GameMain::main()->goals;
    goals->PrevThrowCollectItem(CollectBlockType::RescueGingerMan);
    const bool liesOnItsSide =
        Utils::GetRescueGingerManSizeHeight(size) < Utils::GetRescueGingerManSizeWidth(size);
    if (auto animator = figure->Get<engine::Animator>())
        animator->SetTrigger(liesOnItsSide ? "Rotation" : "NoRotation");
    for (auto& sprite : figure->AllInChildren<engine::SpriteRenderer>(true))
        sprite->sortingLayer = engine::SortingLayerByName("GameEffect");
    game::AudioManager::Play_SFX(game::AudioClipId::CollectLamp);
    co_await Seconds{1};
    goals->ThrowCollectItem(figure, CollectBlockType::RescueGingerMan, 0.1f, nullptr);
}

} // namespace classic
