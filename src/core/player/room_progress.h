#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/player/currency.h"

namespace game {

// A thing of a room that can be bought and restyled. The room's files say what it costs; the rest is the
// player's progress with it.
struct DesignItemData {
    int variantIndex = -1; // its look; -1 is the default one
    std::string id;
    std::string previousId; // what must be bought before it
    std::string displayName;
    int variantCount = 3;
    int unlockedCountToUnlock = 0;
    Currency costToUnlock;
    std::vector<Currency> variantCosts;

    bool unlocked = false;       // bought
    int variantUnlockedBits = 0; // bit i: variant i is owned
    bool active = false;         // its icon has been offered in this visit
    // While looks are tried on it: the one that is kept if it ends here. An item that has been paid for has
    // it before it is bought.
    std::optional<int> keptVariant;

    bool IsPaid() const { return unlocked || keptVariant; }
    bool IsVariantUnlocked(int variant) const { return unsigned(variantUnlockedBits) >> (variant & 31) & 1; }
    void UnlockVariant(int variant) { variantUnlockedBits |= int(1u << (variant & 31)); }
    bool IsAllVariantUnlocked() const;
    int FirstOwnedVariant() const; // the default look if there is none
    void OwnFreeVariants();        // those without a price
    void Unlock() { unlocked = true; }
    bool IsUnlocked() const { return unlocked; }

    static void Fields(engine::Fields<DesignItemData>& f); // what a room's file says
};

// The items of the room on the screen, shared with the views that show them.
struct PlayRoomData {
    int id = 0;          // where the player is; 0: no room yet
    int itemsRoomId = 0; // whose items these are, also on the way to another one
    std::vector<std::shared_ptr<DesignItemData>> items; // in the room's order, each id once

    void UpdateData(const std::vector<std::shared_ptr<DesignItemData>>& records);
    // None if it has no such item.
    std::shared_ptr<DesignItemData> GetItemData(const std::string& itemId) const;
    void SetRoomId(int roomId); // another room begins empty
};

struct UnlockedDesignItemData {
    std::string id;
    int variantIndex = 0;
    int variantUnlockedBits = 0;

    static void Fields(engine::Fields<UnlockedDesignItemData>& f);
};

struct UnlockedRoomData {
    int roomId = 0;
    int enterTimeCount = 0;
    std::vector<UnlockedDesignItemData> boughtItemData; // in the room's order
    bool heardStartDialogs = false;

    static void Fields(engine::Fields<UnlockedRoomData>& f);
};

// The decorating progress as it is saved.
struct PlayerBrightnestData {
    int currentRoomId = 0;
    std::vector<UnlockedRoomData> unlockedRoomData; // in the order of unlocking

    // For the length of a call: unlocking a room moves them. None if it isn't unlocked.
    UnlockedRoomData* GetUnlockedRoomData(int id);
    UnlockedRoomData* GetCurrentUnlockedRoomData() { return GetUnlockedRoomData(currentRoomId); }
    void SetUnlockRoom(int id);

    static void Fields(engine::Fields<PlayerBrightnestData>& f);
};

} // namespace game
