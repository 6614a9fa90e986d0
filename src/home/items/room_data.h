#pragma once

#include <memory>
#include <optional>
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

// Which neighbour speaks, and with which face: glad, thoughtful, surprised or proud.
struct DialogueSpeakerData {
    std::string name, face = "glad";

    FIELDS(name, face)
};

// A line that somebody in a room says.
struct Dialogue {
    std::string content;                    // key of its text
    DialogueSide size = DialogueSide::Left; // where the speaker stands
    DialogueSpeakerData speakerData;

    std::string GetContent() const; // empty if the key has no text

    FIELDS(content, size, speakerData)
};

// Lines of which one is said now and then: the first asset of this type.
struct DialogueData {
    std::vector<Dialogue> data;

    static const DialogueData& Instance();

    std::optional<Dialogue> GetRandom() const; // none if there are none

    FIELDS(data)
};

// A room that can be decorated. Its things come in a bundle.
struct RoomData {
    static constexpr const char* RoomTemplateName = "room"; // the room's object in its bundle
    static constexpr const char* ItemsOfRoomName = "items"; // its child that holds what can be bought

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

    FIELDS(assetBundleName, id, nextRoomId, amountOfItemToUnlockNextRoom, name, maxItemCount, circleSprite,
           description, startDialogs, completeDialogs)
};

// All rooms, in their order: the first asset of this type.
struct RoomDataTable {
    std::vector<RoomData> data;

    static RoomDataTable& Instance();

    RoomData* GetRoomDataWithId(int id); // none if there is no such room

    FIELDS(data)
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

        FIELDS(type, sprite)
    };
    std::vector<CurrencyData> data;

    static const CurrencyDataTable& Instance();

    std::string GetCurrencySprite(CurrencyType type) const; // empty if it has none

    FIELDS(data)
};

} // namespace game
