/*
 * Passes the counts of each listed power-up through to the player's inventory under its type, so a
 * definition stores no count of its own.
 */
#include "match3/view/powerups/powerups_db.h"

#include "core/inventory/player_inventory.h"
#include "engine/lists.h"

namespace ZVMatch3 {

using game::PlayerInventory;

int64_t PowerupsDB::PowerupDefinition::OwnedCount() const {
    return PlayerInventory::Instance().OwnedCount(type);
}

int64_t PowerupsDB::PowerupDefinition::UsedCount() const {
    return PlayerInventory::Instance().UsedCount(type);
}

void PowerupsDB::PowerupDefinition::SetOwnedCount(int64_t count) const {
    PlayerInventory::Instance().SetOwned(type, count);
}

void PowerupsDB::PowerupDefinition::SetUsedCount(int64_t count) {
    PlayerInventory::Instance().SetUsedCount(type, count);
}

PowerupsDB::PowerupDefinition* PowerupsDB::Powerup(PowerupType type) {
    // The pointer leads into the powerups vector, so it holds only until that vector grows or is
    // replaced.
    return engine::FindIn(powerups, type, &PowerupDefinition::type);
}

} // namespace ZVMatch3
