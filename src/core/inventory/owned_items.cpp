/*
 * Keeps two lists of named records, owned and used, and writes both to one file. Lookups search a
 * list by name; a missing name is either reported as null or added as a fresh record and saved at
 * once.
 */
#include "core/inventory/owned_items.h"

#include "core/saving/proto_io.h"
#include "engine/lists.h"
#include "engine/log.h"

namespace game {

OwnedItems::OwnedItems(std::string filename) : filename(std::move(filename)) { ReloadModel(); }

void OwnedItems::ReloadModel() {
    const auto loaded = ProtoIO::LoadFromFile<ProtoModels::OwnedItemsDAO>(filename);
    ownedItems = loaded.value_or(ProtoModels::OwnedItemsDAO());
    // When nothing could be loaded, the empty record is written straight away, in place of
    // whatever the file holds.
    if (!loaded) Save();
}

void OwnedItems::Save() const { ProtoIO::SaveToFile(filename, ownedItems); }

bool OwnedItems::IsOwned(std::string_view name) { return GetItemWithName(name) != nullptr; }

void OwnedItems::AddToOwned(const std::string& name, bool canStockpile) {
    engine::LogInfo("addToOwned");
    // A stockpiled item becomes another entry of the same name, not a higher count: two calls with
    // canStockpile leave two entries, while without it the second call adds nothing.
    if (!canStockpile && IsOwned(name)) {
        engine::LogInfo("addToOwned - cancelled");
        return;
    }
    ownedItems.ownedItems.emplace_back().name = name;
    Save();
}

OwnedItems::OwnedItem* OwnedItems::GetItemWithName(std::string_view name) {
    return engine::FindIn(ownedItems.ownedItems, name, &OwnedItem::name);
}

namespace {

template <class T>
T& GetOrCreate(OwnedItems& store, std::vector<T>& list, const std::string& name) {
    if (T* found = engine::FindIn(list, name, &T::name)) return *found;
    list.emplace_back().name = name;
    store.Save();
    return list.back();
}

} // namespace

OwnedItems::OwnedItem& OwnedItems::GetOrCreateItemWithName(const std::string& name) {
    return GetOrCreate(*this, ownedItems.ownedItems, name);
}

OwnedItems::UsedItem& OwnedItems::GetOrCreateUsedItemWithName(const std::string& name) {
    return GetOrCreate(*this, ownedItems.usedItems, name);
}

} // namespace game
