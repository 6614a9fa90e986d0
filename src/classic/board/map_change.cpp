/*
 * Steps a level of several maps on to its next one. Once play is idle, falling is ended on the old
 * board, the next one is built a fixed distance away on the side of the old map's exit gate, and
 * the cameras glide over by that same vector. The old cell group is kept aside and the way worked
 * out before the build, which clears the board's group and moves the level's map index on.
 */
#include "classic/board/map_change.h"

#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/board/slot_generator.h"
#include "classic/content/effects.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;

engine::Routine MapChange::GoNextMapOrClear() {
    const auto board = BoardManager::main();
    board->CurrentMapIndex++;
    // With three maps, a step from 1 to 2 builds the last one; a step from 2 to 3 ends here.
    if (board->CurrentMapIndex < board->level->SubMapCount()) co_await MoveNextMap();
}

namespace {

// Nothing falls on the old board any more.
void EndFalling() {
    for (auto& [key, slot] : BoardManager::main()->slots) {
        if (!slot) continue;
        engine::Destroy(slot->slotGravity);
        engine::Destroy(slot->object->Get<SlotGenerator>());
    }
}

} // namespace

engine::Routine MapChange::MoveNextMap() {
    constexpr float distance = BoardManager::slotoffset * (MaxWidth + 1); // a board and a cell
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    co_await game->WaitIdle();
    game->IsMovingNextMap = true;
    Busy pause(&BusyCounters::pausesPlay);
    co_await Seconds{0.75};
    EndFalling();
    co_await engine::NextFrame{};

    const MapBoardData& map = *board->boardData;
    const Vec3 way = distance * Utils::WayTo(board->GetGateDirection(map.gateExitX, map.gateExitY));
    const Ref<SceneObject> oldSlots = board->slotGroup;
    BuildNextMap(oldSlots->Position() + way);
    for (auto& camera : cameras)
        if (camera) engine::Move(camera, camera->Position() + way, 1);
    // The same second that the cameras' move takes: the old cells must stand until it is over.
    co_await Seconds{1};
    co_await engine::NextFrame{};

    // Goes through a copy of the list, so that changes to the children can't upset the loop. What
    // hangs on the cells goes to the pool before the group is destroyed.
    for (SceneObject* cell : std::vector(oldSlots->Children())) ChildrenToPool(*cell);
    engine::Destroy(oldSlots);
    game->IsMovingNextMap = false;
}

// The old cells stay where they are.
void MapChange::BuildNextMap(Vec3 place) {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    game->SetBestMovesNull();
    board->slotGroup = board->rescueGingerManGroup = board->outline->BoardOutlineGroup = nullptr;
    board->level->currentBoardDataIndex++;
    board->level->currentLineDataIndex = 0;
    board->CreateBoard();
    board->slotGroup->SetPosition(place);
    if (auto hud = Match3GameUI::main()) // it has friends of its own
        hud->UpdateCollect(CollectBlockType::RescueFriend,
                           game->goals->Remaining(CollectBlockType::RescueFriend));
}

} // namespace classic
