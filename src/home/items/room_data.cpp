/*
 * Gives access to the tables of rooms, lines and currency icons, and keeps the room bundles that
 * are loaded. The tables come through FirstAsset, which looks for the asset on first use and then
 * returns the same object. Bundles are held by name in the manager, and RoomData merely passes its
 * own bundle name on to it.
 */
#include "home/items/room_data.h"

#include "core/inventory/config_base.h"
#include "core/texts/custom_localization.h"
#include "engine/lists.h"

namespace game {
namespace {

// The first asset of a type, or a table without entries.
template <class T>
T& FirstAsset() {
    struct Held {
        std::shared_ptr<T> asset;
    };
    // Held is a different type for each T, so each table has a slot of its own in the app.
    auto& asset = engine::App::Get().Own<Held>().asset;
    if (asset) return *asset;
    const auto all = engine::Resources::LoadAll<T>();
    if (all.empty()) engine::LogErrorOnce("There is no asset of type {}", engine::TypeName<T>());
    // The empty table is kept too, so callers get a valid reference and the assets are not
    // searched again.
    asset = all.empty() ? std::make_shared<T>() : all.front();
    return *asset;
}

} // namespace

std::string Dialogue::GetContent() const {
    ZVDebug::DebugLog(content);
    return CustomLocalization::Get(content);
}

std::shared_ptr<engine::Bundle> RoomData::GetAssetBundle() const {
    return RoomAssetBundleManager::Instance().GetRoomAssetBundle(assetBundleName);
}

void RoomData::UnloadAssetBundle(bool unloadAllObjects) const {
    RoomAssetBundleManager::Instance().UnloadRoomAssetBundle(assetBundleName, unloadAllObjects);
}

const DialogueData& DialogueData::Instance() { return FirstAsset<DialogueData>(); }

std::optional<Dialogue> DialogueData::GetRandom() const {
    if (data.empty()) return {};
    return engine::OneOf(data, engine::App::Get().random);
}

RoomDataTable& RoomDataTable::Instance() { return FirstAsset<RoomDataTable>(); }

// The pointer leads into the vector, so it must not be kept across a change of its size.
RoomData* RoomDataTable::GetRoomDataWithId(int id) { return engine::FindIn(data, id, &RoomData::id); }

std::shared_ptr<engine::Bundle> RoomAssetBundleManager::GetRoomAssetBundle(const std::string& name) {
    if (auto found = loaded.find(name); found != loaded.end()) return found->second;
    const auto bundle = engine::Bundle::Load(name);
    if (!bundle) {
        engine::LogError("Load assetbundle failed : {}", name);
        // A failure is not stored, so the next request tries to load again.
        return nullptr;
    }
    engine::LogInfo("Load assetbundle sucessful : {}", name);
    return loaded[name] = bundle;
}

void RoomAssetBundleManager::UnloadRoomAssetBundle(const std::string& name, bool unloadAllObjects) {
    const auto found = loaded.find(name);
    if (found == loaded.end()) {
        engine::LogError("Assetbundle not been loaded before : {}", name);
        return;
    }
    // Taken out of the map before it is unloaded, so that the manager no longer hands it out. The
    // local pointer keeps it alive until Unload is done.
    const auto bundle = std::move(found->second);
    loaded.erase(found);
    bundle->Unload(unloadAllObjects);
    engine::LogInfo("Assetbundle has been unloaded : {}", name);
}

const CurrencyDataTable& CurrencyDataTable::Instance() { return FirstAsset<CurrencyDataTable>(); }

std::string CurrencyDataTable::GetCurrencySprite(CurrencyType type) const {
    const CurrencyData* found = engine::FindIn(data, type, &CurrencyData::type);
    return found ? found->sprite : "";
}

} // namespace game
