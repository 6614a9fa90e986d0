/*
 * Shared handling of blockers: marking them as going, counting hits by event, holding and freeing
 * their cell, and borrowing crush effects from a pool.
 */
#include "classic/blockers/block_interface.h"

#include "classic/board/board_manager.h"
#include "classic/play/game_main.h"

namespace classic {

using engine::ObjectPool;
using engine::Ref;
using engine::SceneObject;

void BlockInterface::Crush() {
    destroying = true;
    if (slot) BoardManager::NoteBlock(*slot, IBlockType::None);
}

// Stores the current event and compares it with the one before: a block made in event 7 refuses
// hits in 7, takes the first in 8 and refuses a second in 8.
bool BlockInterface::TakesHit() {
    const int now = GameMain::main()->eventCount;
    return std::exchange(eventCountBorn, now) != now;
}

void BlockInterface::HoldCell() {
    slot->gravity = false;
    eventCountBorn = GameMain::main()->eventCount;
}

void BlockInterface::RemoveBlock(float destroyDelay) {
    Crush();
    if (slot) {
        slot->gravity = true;
        // The cell is emptied only if this block still stands there, so a successor is left alone.
        // It is free at once, even if the object lingers for destroyDelay.
        if (slot->block == Ref<BlockInterface>(this)) slot->SetBlock(nullptr);
    }
    SlotGravity::Reshading();
    engine::Destroy(object, destroyDelay);
}

Ref<SceneObject> BlockInterface::GetCrushPoolObject() const {
    const auto pool = ObjectPool::Named("GamePlaying");
    return pool && !crushEffect.empty() ? pool->Take(crushEffect) : Ref<SceneObject>();
}

void BlockInterface::DespawnCrushPoolObject(Ref<SceneObject> effect, float despawnTime) const {
    if (auto pool = effect ? ObjectPool::Of(effect) : Ref<ObjectPool>()) pool->GiveBack(effect, despawnTime);
}

} // namespace classic
