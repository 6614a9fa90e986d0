/*
 * Decides which room is open, active and loaded. Indices count the filtered list that Rooms()
 * builds, not roomsList. UpdateData has to run before a room is asked whether it is open, since
 * that goes through its back pointer.
 */
#include "rooms/model/rooms_db.h"

#include <algorithm>

#include "engine/lists.h"

namespace ZVMatch3 {

using Room = RoomsDB::Room;

// ---- one room

bool Room::IsOpen() const {
    const int index = rooms->IndexOf(this);
    // Index 0 is open, and so is -1, a room that is kept out of the list.
    return index < 1 || rooms->Rooms()[index - 1]->IsPassed();
}

// ---- all of them

std::vector<Room*> RoomsDB::Rooms() {
    // The pointers lead into roomsList, so they hold only until that vector grows or shrinks.
    std::vector<Room*> rooms;
    for (Room& room : roomsList)
        if (!room.isOnlyForEditor && !room.remove) rooms.push_back(&room);
    return rooms;
}

Room* RoomsDB::ActiveRoom() {
    const std::vector<Room*> rooms = Rooms();
    if (rooms.empty()) return nullptr;
    // A stored index may lie beyond the list: 7 with five rooms becomes 4. Stepping back ends at 0
    // at the latest, because the first room is never locked.
    int index = std::clamp(game::RoomsBackend::Instance().SelectedRoomIndex(), 0, int(rooms.size()) - 1);
    while (rooms[index]->IsLocked() && rooms[index] != chosenThoughLocked) index--;
    return rooms[index];
}

void RoomsDB::Choose(const Room& room) {
    chosenThoughLocked = room.IsLocked() ? &room : nullptr;
    game::RoomsBackend::Instance().SetSelectedRoomIndex(IndexOf(&room));
}

int RoomsDB::IndexOf(const Room* room) {
    const std::vector<Room*> rooms = Rooms();
    return engine::IndexIn(rooms, room);
}

Room* RoomsDB::NextRoom(const Room* room) {
    const std::vector<Room*> rooms = Rooms();
    const int next = IndexOf(room) + 1;
    return next < int(rooms.size()) ? rooms[next] : nullptr;
}

void RoomsDB::UpdateData() {
    for (Room& room : roomsList) room.Init(*this);
}

// ---- loading

engine::Routine RoomsDB::LoadRoom(std::shared_ptr<LoadRoomRequest> request) {
    for (Room* room : Rooms()) co_await room->UnloadScene();
    Room& room = *request->room;
    // The progress pointer shares ownership of the request, so it stays valid as long as the
    // loader holds it.
    co_await room.LoadScene({request, &request->progress});
    room.sceneBehaviour = room.FindInScene<DecoratingScene>();
    request->isError = !room.isSceneLoaded;
    request->isDone = true;
}

void Room::Fields(engine::Fields<Room>& f) {
    f.Base<LoadableScene>();
    f("getFromAssetBundleOnEditor", &Room::getFromAssetBundleOnEditor);
    f("isOnlyForEditor", &Room::isOnlyForEditor);
    f("remove", &Room::remove);
    f("totalStarsInRoom", &Room::totalStarsInRoom);
    f("editorAssetPath", &Room::editorAssetPath);
}

} // namespace ZVMatch3
