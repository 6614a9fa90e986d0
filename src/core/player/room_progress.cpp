/*
 * Holds the items of the room on the screen and the saved record of the unlocked rooms. Which
 * variants of an item are owned is kept as bits of one number, which the loops here test from
 * variant 0 up to variantCount. The room's list is emptied when the room changes and filled again
 * by UpdateData, while the saved rooms are only added to.
 */
#include "core/player/room_progress.h"

#include "engine/lists.h"

namespace game {

// With three variants, bits 5 (binary 101) lack variant 1 and give false, while 7 gives true. An
// item without variants counts as complete.
bool DesignItemData::IsAllVariantUnlocked() const {
    for (int variant = 0; variant < variantCount; variant++)
        if (!IsVariantUnlocked(variant)) return false;
    return true;
}

// The lowest one wins: bits 6 (binary 110) give 1.
int DesignItemData::FirstOwnedVariant() const {
    for (int variant = 0; variant < variantCount; variant++)
        if (IsVariantUnlocked(variant)) return variant;
    return -1;
}

void DesignItemData::OwnFreeVariants() {
    for (int variant = 0; variant < variantCount; variant++) {
        // The price list may be shorter than variantCount; a variant beyond its end is judged by a
        // default Currency. A price in stars counts as free here, whatever its amount.
        const Currency cost = size_t(variant) < variantCosts.size() ? variantCosts[variant] : Currency();
        if (cost.type == CurrencyType::None || cost.type == CurrencyType::Star || cost.value < 1)
            UnlockVariant(variant);
    }
}

void DesignItemData::Fields(engine::Fields<DesignItemData>& f) {
    using T = DesignItemData;
    f("variantIndex", &T::variantIndex);
    f("id", &T::id);
    f("previousId", &T::previousId);
    f("displayName", &T::displayName);
    f("variantCount", &T::variantCount);
    f("unlockedCountToUnlock", &T::unlockedCountToUnlock);
    f("costToUnlock", &T::costToUnlock);
    f("variantCosts", &T::variantCosts);
}

void PlayRoomData::UpdateData(const std::vector<std::shared_ptr<DesignItemData>>& records) {
    items.clear();
    // The search covers what has been added so far, so of two records with the same id the first
    // is kept. Empty pointers are skipped.
    for (const auto& record : records)
        if (record && !GetItemData(record->id)) items.push_back(record);
}

std::shared_ptr<DesignItemData> PlayRoomData::GetItemData(const std::string& itemId) const {
    const auto* found = engine::FindIn(items, itemId, &DesignItemData::id);
    // The caller gets a share in the item, which therefore outlives a later clearing of the list.
    return found ? *found : nullptr;
}

void PlayRoomData::SetRoomId(int roomId) {
    // Setting the same room again must not throw away the items already loaded.
    if (id == roomId) return;
    id = roomId;
    items.clear();
}

void UnlockedDesignItemData::Fields(engine::Fields<UnlockedDesignItemData>& f) {
    using T = UnlockedDesignItemData;
    f("id", &T::id);
    f("variantIndex", &T::variantIndex);
    f("variantUnlockedBits", &T::variantUnlockedBits);
}

void UnlockedRoomData::Fields(engine::Fields<UnlockedRoomData>& f) {
    using T = UnlockedRoomData;
    f("roomId", &T::roomId);
    f("enterTimeCount", &T::enterTimeCount);
    f("boughtItemData", &T::boughtItemData);
    f("heardStartDialogs", &T::heardStartDialogs);
}

void PlayerBrightnestData::Fields(engine::Fields<PlayerBrightnestData>& f) {
    using T = PlayerBrightnestData;
    f("currentRoomId", &T::currentRoomId);
    f("unlockedRoomData", &T::unlockedRoomData);
}

UnlockedRoomData* PlayerBrightnestData::GetUnlockedRoomData(int id) {
    return engine::FindIn(unlockedRoomData, id, &UnlockedRoomData::roomId);
}

void PlayerBrightnestData::SetUnlockRoom(int id) {
    // Unlocking a room twice keeps its first record, with the purchases in it.
    if (!GetUnlockedRoomData(id)) unlockedRoomData.push_back({.roomId = id});
}

} // namespace game
