#pragma once

#include <string>

#include "contracts/save_records.h"

namespace game {

// Things that the player owns, and how many were used, by name. Every change is saved at once.
class OwnedItems {
public:
    using OwnedItem = ProtoModels::OwnedItemDAO;
    using UsedItem = ProtoModels::UsedItemDAO;

    explicit OwnedItems(std::string filename = "ownedItems.bytes");

    void ReloadModel(); // what can't be read begins anew
    void Save() const;

    bool IsOwned(std::string_view name);
    // One more of that name, or none if it is owned and can't be stockpiled.
    void AddToOwned(const std::string& name, bool canStockpile);

    // The first of that name. What they return holds until the next item is added or the record is reloaded;
    // who changes it saves.
    OwnedItem* GetItemWithName(std::string_view name);
    OwnedItem& GetOrCreateItemWithName(const std::string& name);
    UsedItem& GetOrCreateUsedItemWithName(const std::string& name);

    const std::string filename;
    ProtoModels::OwnedItemsDAO ownedItems;
};

} // namespace game
