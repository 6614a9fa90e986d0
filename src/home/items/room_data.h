#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/basics/singletons.h"
#include "core/player/currency.h"
#include "engine/bundle.h"

namespace game {

enum class DialogueSide { Left = 0, Right = 1 };

constexpr auto EnumNames(DialogueSide) {
    return engine::Names<DialogueSide>({{"Left", DialogueSide::Left}, {"Right", DialogueSide::Right}});
}

// A line that somebody in a room says.
struct Dialogue {
    std::string content;                    // key of its text
    DialogueSide size = DialogueSide::Left; // where the speaker stands

    std::string GetContent() const; // empty if the key has no text

    static void Fields(engine::Fields<Dialogue>& f) {
        f("content", &Dialogue::content);
        f("size", &Dialogue::size);
    }
};

// A room that can be decorated. Its things come in a bundle.
struct RoomData {
    static constexpr const char* RoomTemplateName = "room"; // the room's object in its bundle,
    static constexpr const char* ItemsOfRoomName =
        "items"; // and the child of it that holds what can be bought

    std::string assetBundleName;
    int id = 0;
    int nextRoomId = 0; // 0: the last one
    int amountOfItemToUnlockNextRoom = 0;
    std::string name; // key of its text, as is the description
    int maxItemCount = 0;
    std::string circleSprite; // picture
    std::string description;
    std::vector<Dialogue> startDialogs, completeDialogs;

    std::shared_ptr<engine::Bundle> GetAssetBundle() const; // none if it can't be loaded
    void UnloadAssetBundle(bool unloadAllObjects) const;

    static void Fields(engine::Fields<RoomData>& f);
};

// All rooms, in their order: the first asset of this type.
struct RoomDataTable {
    std::vector<RoomData> data;

    static const RoomDataTable& Instance();

    const RoomData* GetRoomDataWithId(int id) const; // none if there is no such room

    static void Fields(engine::Fields<RoomDataTable>& f) { f("data", &RoomDataTable::data); }
};

// The bundles of the rooms that are loaded.
class RoomAssetBundleManager : public Singleton<RoomAssetBundleManager> {
public:
    std::shared_ptr<engine::Bundle> GetRoomAssetBundle(const std::string& name);
    void UnloadRoomAssetBundle(const std::string& name, bool unloadAllObjects);

private:
    std::map<std::string, std::shared_ptr<engine::Bundle>> loaded;
};

// The icon of each currency: the first asset of this type.
struct CurrencyDataTable {
    struct CurrencyData {
        CurrencyType type = CurrencyType::None;
        std::string sprite; // picture

        static void Fields(engine::Fields<CurrencyData>& f) {
            f("type", &CurrencyData::type);
            f("sprite", &CurrencyData::sprite);
        }
    };
    std::vector<CurrencyData> data;

    static const CurrencyDataTable& Instance();

    std::string GetCurrencySprite(CurrencyType type) const; // empty if it has none

    static void Fields(engine::Fields<CurrencyDataTable>& f) { f("data", &CurrencyDataTable::data); }
};

} // namespace game
