#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/bytes.h"
#include "engine/fields.h"
#include "engine/type_name.h"

// Assets are the data that people write for the game: files below assets/resources/, asked for by their path
// without the extension, and by type. A record with a field list is a JSON file that says its type first;
// members that it leaves out keep their defaults, and enumerations are written by name:
//
//     assets/resources/ZVMatch3.LivesPriceConfig.json
//         { "type": "ZVMatch3.LivesPriceConfig", "price": 900 }
//
//     std::shared_ptr<LivesPriceConfig> prices = Resources::Load<LivesPriceConfig>("ZVMatch3.LivesPriceConfig");
//
// A record may have an operation `void Loaded()`, which is called when its file has been read. Any other file
// is loaded as std::string or Bytes.
namespace engine {

// How a T is made from its file.
struct AssetKind {
    std::string type; // as the file says it; empty for text and bytes
    std::shared_ptr<void> (*make)();
    bool (*read)(const std::string& file, const std::string& content, void* asset);
    void (*loaded)(void* asset);
};
template <class T>
const AssetKind& AssetKindOf();

class Resources {
public:
    // The one of that path and type: everybody gets the same object, for the whole run. A missing, damaged or
    // other one gives null and is logged once; an empty path just gives null.
    template <class T>
    static std::shared_ptr<T> Load(const std::string& path) {
        return std::static_pointer_cast<T>(Load(path, AssetKindOf<T>()));
    }

    // Every record of the type in a folder and all folders below it, by path.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadAll(const std::string& folder = "") {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& path : PathsOf(AssetKindOf<T>(), folder))
            if (auto asset = Load<T>(path)) all.push_back(std::move(asset));
        return all;
    }

    // Writes a record to its file, for tools inside the game. Logged and false if that fails.
    template <class T>
    static bool Save(const std::string& path, const T& asset) {
        return Save(path, AssetKindOf<T>(), &asset, TypeOf<T>);
    }

private:
    static bool Save(const std::string& path, const AssetKind& kind, const void* asset, const Type& type);
    static std::shared_ptr<void> Load(const std::string& path, const AssetKind& kind);
    static std::vector<std::string> PathsOf(const AssetKind& kind, const std::string& folder);
};

// Gives back the memory of drawn pictures, and of texts and bytes, that nobody holds any more. Records stay.
void DropUnusedAssets();

// ---- from here on only what the lines above are made of

// Reads a file that isn't below assets/resources/. Null, with the reason logged once, if that fails.
std::shared_ptr<void> ReadAsset(const std::string& file, const AssetKind& kind);

// The type that a record's file says; empty if it says none.
std::string TypeOfAsset(const std::string& file);

bool ReadAssetRecord(const std::string& file, const std::string& content, void* record, const Type& type);

template <class T>
const AssetKind& AssetKindOf() {
    static const AssetKind kind = [] {
        constexpr bool isRecord = !std::is_same_v<T, std::string> && !std::is_same_v<T, Bytes>;
        AssetKind made;
        if constexpr (isRecord) made.type = TypeName<T>();
        made.make = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
        made.read = [](const std::string& file, const std::string& content, void* asset) {
            if constexpr (isRecord) {
                return ReadAssetRecord(file, content, asset, TypeOf<T>);
            } else {
                static_cast<T*>(asset)->assign(content.begin(), content.end());
                return true;
            }
        };
        made.loaded = [](void* asset) {
            if constexpr (requires(T& t) { t.Loaded(); }) static_cast<T*>(asset)->Loaded();
        };
        return made;
    }();
    return kind;
}

} // namespace engine
