#include "classic/board/map_change.h"

#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/board/slot_generator.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "engine/pools.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;

engine::Routine MapChange::GoNextMapOrClear() {
    const auto board = BoardManager::main();
    if (++board->CurrentMapIndex < board->level->SubMapCount()) co_await MoveNextMap();
}

engine::Routine MapChange::MoveNextMap() {
    constexpr float distance = BoardManager::slotoffset * (MaxWidth + 1); // a board and a cell
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    co_await game->WaitIdle();
    game->IsMovingNextMap = true;
    Busy pause(&BusyCounters::pausesPlay);
    co_await Seconds{0.75};
    for (auto& [key, slot] : board->slots) { // nothing falls on the old board any more
        if (slot && slot->slotGravity) engine::Destroy(slot->slotGravity);
        if (auto generator = slot ? slot->object->Get<SlotGenerator>() : Ref<SlotGenerator>())
            engine::Destroy(generator);
    }
    co_await engine::NextFrame{};

    game->SetBestMovesNull();
    const MapBoardData& left = *board->boardData;
    const Side out = board->GetGateDirection(left.gateExitX, left.gateExitY);
    const Vec3 way = distance * Utils::WayTo(out);
    const Ref<SceneObject> oldSlots = std::exchange(board->slotGroup, nullptr);
    const Vec3 place = oldSlots->Position();
    board->rescueGingerManGroup = board->outline->BoardOutlineGroup = nullptr; // they go with the old cells
    board->level->currentBoardDataIndex++;
    board->level->currentLineDataIndex = 0;
    board->CreateBoard();
    if (auto hud = Match3GameUI::main()) // it has friends of its own
        hud->UpdateCollect(CollectBlockType::RescueFriend,
                           game->goals->Remaining(CollectBlockType::RescueFriend));
    board->slotGroup->SetPosition(place + way);
    for (auto& camera : cameras)
        if (camera) engine::Move(camera, camera->Position() + way, 1);
    co_await Seconds{1};
    co_await engine::NextFrame{};

    for (auto* cell : std::vector(oldSlots->Children()))
        for (auto* child : std::vector(cell->Children()))
            if (auto pool = engine::ObjectPool::Of(child)) pool->GiveBack(child);
    engine::Destroy(oldSlots);
    game->IsMovingNextMap = false;
}

} // namespace classic
