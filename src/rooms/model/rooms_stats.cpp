/*
 * Goes through the rooms one at a time as Update steps the routine, and reads the prices in each
 * before it loads the next, since LoadRoom unloads the others.
 */
#include "rooms/model/rooms_stats.h"

#include "rooms/model/rooms_db.h"

namespace ZVMatch3 {

engine::Routine RoomsStats::DoCheckStats() {
    RoomsDB* db = RoomsDB::Instance();
    if (!db) co_return;
    int total = 0;
    const std::vector<RoomsDB::Room*> rooms = db->Rooms();
    for (RoomsDB::Room* room : rooms) {
        co_await db->LoadRoom(std::make_shared<RoomsDB::LoadRoomRequest>(room));
        if (!room->sceneBehaviour) {
            engine::LogInfo("CANT LOAD ROOM {}", room->name);
            continue;
        }
        // Set back to 0 so that a second run doesn't add to the first; a room that fails to load
        // keeps its old count.
        room->totalStarsInRoom = 0;
        for (const auto& behaviour : room->sceneBehaviour->visualObjectBehaviours)
            room->totalStarsInRoom += behaviour->visualObject->sceneObjectInfo.price.cost;
        engine::LogInfo("{}: {}", room->name, room->totalStarsInRoom);
        total += room->totalStarsInRoom;
    }
    engine::LogInfo("Total: {}", total);
}

} // namespace ZVMatch3
