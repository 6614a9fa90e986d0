/*
 * Holds a cell until it is rescued, then throws its own object to the goal and frees the cell.
 */
#include "classic/blockers/connection_obj.h"

#include "classic/board/slot.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"

namespace classic {

void ConnectionObj::Initialize() {
    HoldCell();
    slot->RockCandyRemove();
}

void ConnectionObj::Rescue() {
    if (destroying) return;
    for (auto& sprite : object->AllInChildren<engine::SpriteRenderer>(true))
        sprite->sortingLayer = engine::SortingLayerByName("GameEffect");
    GameMain::main()->goals->ThrowCollectItem(object, CollectBlockType::CreamTrailConnect, 0.1f, nullptr);
    Crush();
    // Gravity and block are set first, so that the shading is worked out for the freed cell.
    slot->gravity = true;
    slot->SetBlock(nullptr);
    SlotGravity::Reshading();
}

} // namespace classic
