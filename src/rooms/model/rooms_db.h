#pragma once

#include "core/basics/singletons.h"
#include "core/inventory/rooms_backend.h"
#include "engine/bundle.h"
#include "engine/scenes.h"
#include "rewards/gift.h"
#include "rooms/model/decorating_scene.h"

namespace ZVMatch3 {

// The rooms of the second shell, in the order in which they open: an asset. Each is a scene of its own, built
// in or downloaded, and at most one of them is loaded at a time.
//
//     auto request = std::make_shared<RoomsDB::LoadRoomRequest>(RoomsDB::Instance()->ActiveRoom());
//     co_await RoomsDB::Instance()->LoadRoom(request);
//     if (request->room->sceneBehaviour) ...
class RoomsDB : public AssetSingleton<RoomsDB> {
public:
    struct Room {
        std::string name;      // also of its saved record
        std::string sceneName; // of a built-in room; empty: it is downloaded
        std::string displayName, description;
        bool getFromAssetBundleOnEditor = false;
        // Where its bundle is; without "://" the name of one that the game brings along.
        std::string assetBundleURLOSX, assetBundleURLAndroid, assetBundleURLIOS;
        std::string cardSprite;
        GiftsDefinition giftDefinition;               // for completing it
        bool isOnlyForEditor = false, remove = false; // either keeps it out of the game
        int totalStarsInRoom = 0;                     // counted by RoomsStats
        std::string editorAssetPath;

        RoomsDB* rooms = nullptr;
        engine::Ref<DecoratingScene> sceneBehaviour; // while it is loaded
        bool isSceneLoaded = false;
        std::string loadedSceneName;
        std::shared_ptr<engine::Bundle> loadedAssetBundle;
        std::shared_ptr<engine::SceneLoad> sceneLoad; // the last; it goes on if whoever asked for it is gone

        const std::string& AssetBundleURL() const;
        game::RoomsBackend::RoomAccessor RoomAccessor() const;
        bool IsPassed() const { return RoomAccessor().IsPassed(); }
        bool IsOpen() const; // the first, and those after a passed one
        bool IsLocked() const { return !IsOpen(); }
        void Init(RoomsDB& db) { rooms = &db; }

        static void Fields(engine::Fields<Room>& f);
    };

    struct LoadRoomRequest {
        Room* room = nullptr;
        float progress = 0; // from 0 to 1, of the download, then of the scene
        bool isDone = false, isError = false;
    };

    std::vector<Room> roomsList;

    std::vector<Room*> Rooms(); // without those that are kept out
    // The selected one; the last open one before it if that is locked. None without rooms.
    Room* ActiveRoom();
    int IndexOf(const Room* room); // -1: none of them
    Room* NextRoom(const Room* room);

    void UpdateData() override;

    // Ends when the room is loaded, or has failed to. All others are unloaded first.
    engine::Routine LoadRoom(std::shared_ptr<LoadRoomRequest> request);

    static void Fields(engine::Fields<RoomsDB>& f) { f("roomsList", &RoomsDB::roomsList); }

private:
    static engine::Routine Unload(Room& room);
    static engine::Routine Download(std::shared_ptr<LoadRoomRequest> request);
    static engine::Routine LoadScene(std::shared_ptr<LoadRoomRequest> request, std::string sceneName);
};

} // namespace ZVMatch3
