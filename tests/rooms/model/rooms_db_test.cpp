/*
 * Drives the list of rooms from files that the fixture writes: which rooms are listed, which one
 * is active, and how they are loaded and dropped. Loading is a routine that must be stepped, with
 * a frame of the game after each step, and its outcome is read from a shared request. Tests count
 * the scenes that really exist as well as asking the rooms for theirs, so a scene left behind is
 * noticed.
 */
#include "room_fixture.h"
#include "rooms/model/rooms_stats.h"
#include "rooms/scene/room_scene_data.h"

namespace ZVMatch3 {
namespace {

struct RoomsTest : RoomTest {
    RoomsTest() {
        // Of these five, the draft and the removed one are not listed, so the indices 0, 1 and 2
        // mean kitchen, garden and attic. The kitchen is found by its scene name, the garden by
        // its bundle. Nothing is written for the attic, so loading it fails.
        Write("resources/ZVMatch3.RoomsDB.json", R"({"type": "ZVMatch3.RoomsDB", "roomsList": [
            {"name": "kitchen", "sceneName": "KitchenScene"}, {"name": "draft", "isOnlyForEditor": true},
            {"name": "garden", "assetBundleURLAndroid": "garden", "assetBundleURLOSX": "garden"},
            {"name": "old", "remove": true},
            {"name": "attic", "assetBundleURLAndroid": "attic", "assetBundleURLOSX": "attic"}]})");
        WriteRoom("KitchenScene", MakeRoom());
        VisualObject pond = MakeThing("pond", 0);
        pond.sceneObjectInfo.price.cost = 4;
        WriteRoom("garden", {.objects = {pond}});
        AddRooms();
    }
    void WriteRoom(const std::string& bundle, const GraphicsSceneConfig& picture) {
        Write("streaming/" + bundle + "/scenes/" + bundle + ".json",
              R"({"type": "ZVMatch3.RoomSceneData", "name": "room", "picture": )" + picture.ToString() + "}");
    }

    RoomsDB& Db() { return *RoomsDB::Instance(); }
    RoomsDB::Room& Room(int index) { return *Db().Rooms()[index]; }

    // Steps a load frame by frame; the answer is what became of it.
    RoomsDB::LoadRoomRequest Load(int index, int frames = 20) {
        auto request = std::make_shared<RoomsDB::LoadRoomRequest>(&Room(index));
        engine::Routine load = Db().LoadRoom(request);
        // The routine ends with this function, so too few frames abandon the load midway; with 1
        // it gets a single step.
        for (int i = 0; i < frames && load.Step(); i++) app->Frame();
        return *request;
    }
    int LoadedRooms() { return int(engine::FindAll<DecoratingScene>().size()); }
};

TEST_F(RoomsTest, OpenOneAfterTheOther) {
    ASSERT_EQ(Db().Rooms().size(), 3u);
    EXPECT_EQ(Db().NextRoom(&Room(0)), &Room(1));
    EXPECT_EQ(Db().NextRoom(&Room(2)), nullptr);
    // Entry 1 of the raw list is the draft, which is not among the listed rooms, so the answer is
    // the first room.
    EXPECT_EQ(Db().NextRoom(&Db().roomsList[1]), &Room(0));

    auto& saved = game::RoomsBackend::Instance();
    // A saved index out of range is brought back to the open rooms: 9 means the last open one,
    // which moves on as rooms are passed, and -3 the first.
    saved.SetSelectedRoomIndex(9);
    EXPECT_EQ(Db().ActiveRoom()->name, "kitchen") << "the others are locked";
    Room(0).RoomAccessor().SetPassed(true);
    EXPECT_TRUE(Room(1).IsOpen());
    EXPECT_TRUE(Room(2).IsLocked());
    EXPECT_EQ(Db().ActiveRoom()->name, "garden");
    Room(1).RoomAccessor().SetPassed(true);
    EXPECT_EQ(Db().ActiveRoom()->name, "attic");
    saved.SetSelectedRoomIndex(-3);
    EXPECT_EQ(Db().ActiveRoom()->name, "kitchen");

    Db().Choose(Room(1));
    // With the kitchen no longer passed the garden is locked again, so the earlier choice of it
    // does not hold. Choosing it anew while it is locked does.
    for (int index : {0, 1}) Room(index).RoomAccessor().SetPassed(false);
    EXPECT_EQ(Db().ActiveRoom()->name, "kitchen") << "who begins anew";
    Db().Choose(Room(1)); // as tools let one
    EXPECT_EQ(Db().ActiveRoom()->name, "garden");
}

TEST_F(RoomsTest, OnlyOneIsLoadedAtATime) {
    for (int index : {0, 0, 1, 0, 1}) {
        const auto request = Load(index);
        EXPECT_TRUE(request.isDone);
        EXPECT_FALSE(request.isError);
        EXPECT_EQ(LoadedRooms(), 1);
        ASSERT_TRUE(Room(index).sceneBehaviour);
        EXPECT_FALSE(Room(1 - index).sceneBehaviour);
    }
    EXPECT_TRUE(Room(1).sceneBehaviour->GetBehaviour("pond"));
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(RoomsTest, AnAbandonedLoadLeavesNoSecondRoom) {
    Load(0, 1);
    Run(5);
    Load(1);
    EXPECT_EQ(LoadedRooms(), 1);
    EXPECT_TRUE(Room(1).sceneBehaviour);
}

TEST_F(RoomsTest, AMissingRoomIsAnErrorAndCanBeTriedAgain) {
    for (const char* address : {"nothing", "http://127.0.0.1:9/attic.zip"}) {
        // A loaded kitchen comes first in each round, so that the count of 0 below shows that a
        // failed load still drops the room before it.
        Load(0);
        Room(2).assetBundleURLAndroid = Room(2).assetBundleURLOSX = address;
        const auto request = Load(2);
        EXPECT_TRUE(request.isDone) << address;
        EXPECT_TRUE(request.isError) << address;
        EXPECT_EQ(LoadedRooms(), 0);
    }
    EXPECT_FALSE(Load(0).isError);

    Room(0).sceneName = "nowhere";
    EXPECT_TRUE(Load(0).isError);
}

TEST_F(RoomsTest, StatsCountTheStars) {
    Root().NewChild("stats").Add<RoomsStats>()->CheckStats();
    Run(40);
    // The kitchen's sofa, lamp and rug cost 1 each, and its wall has no looks to buy. With the
    // pond's 4 that makes 7; the attic is reported and the count goes on.
    for (const char* line : {"kitchen: 3\n", "garden: 4\n", "CANT LOAD ROOM attic\n", "Total: 7\n"})
        EXPECT_TRUE(log.Has(line)) << line << log.text;
}

} // namespace
} // namespace ZVMatch3
