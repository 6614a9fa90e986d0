/*
 * Records bought items under their enum names and boosters under prefixed ones, all in a single
 * owned-items store.
 */
#include "core/inventory/player_inventory.h"

#include "core/basics/date_time_utility.h"
#include "core/saving/file_io_changes.h"

namespace game {

void PlayerInventory::Init() {
    // The store loaded itself when it was constructed, so only later reloads need arranging here.
    FileIOChanges::Instance().OnChange([] { Instance().owned.ReloadModel(); });
}

void PlayerInventory::BuyItem(Item item, bool canStockpile) {
    owned.AddToOwned(std::string(engine::NameOf(item)), canStockpile);
}

void PlayerInventory::BuyTimedItem(Item item, TimeSpan duration) {
    OwnedItems::OwnedItem& bought = owned.GetOrCreateItemWithName(std::string(engine::NameOf(item)));
    // Buying again restarts the clock: with 10 minutes left, a purchase of 30 leaves 30, not 40.
    bought.purchaseTime = bought.lastCheckTime = DateTimeUtility::GetNow().ticks;
    bought.timeLeft = bought.totalDuration = duration.ticks;
    owned.Save();
}

// The prefix keeps a powerup and a booster of the same name in separate records.
std::string PlayerInventory::Id(PowerupType type) { return "pwup_" + std::string(engine::NameOf(type)); }

std::string PlayerInventory::Id(ZVMatch3::BoosterType type) {
    return "boost_" + std::string(engine::NameOf(type));
}

} // namespace game
