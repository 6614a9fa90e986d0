#pragma once

#include "core/basics/singletons.h"
#include "rooms/model/decorating_scene.h"
#include "screens/stack/loadable_scene.h"

namespace ZVMatch3 {

// The rooms of the second shell, in the order in which they open: an asset. Each is a scene of its own, built
// in or downloaded, and at most one of them is loaded at a time.
//
//     auto request = std::make_shared<RoomsDB::LoadRoomRequest>(RoomsDB::Instance()->ActiveRoom());
//     co_await RoomsDB::Instance()->LoadRoom(request);
//     if (request->room->sceneBehaviour) ...
class RoomsDB : public AssetSingleton<RoomsDB> {
public:
    struct Room : LoadableScene {
        bool getFromAssetBundleOnEditor = false;
        bool isOnlyForEditor = false, remove = false; // either keeps it out of the game
        int totalStarsInRoom = 0;                     // counted by RoomsStats
        std::string editorAssetPath;

        RoomsDB* rooms = nullptr;
        engine::Ref<DecoratingScene> sceneBehaviour; // while it is loaded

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
    void Choose(const Room& room); // in this run it is the active one though it may be locked
    int IndexOf(const Room* room); // -1: none of them
    Room* NextRoom(const Room* room);

    void UpdateData() override;

    // Ends when the room is loaded, or has failed to. All others are unloaded first.
    engine::Routine LoadRoom(std::shared_ptr<LoadRoomRequest> request);

    FIELDS(roomsList)

private:
    const Room* chosenThoughLocked = nullptr;
};

} // namespace ZVMatch3
