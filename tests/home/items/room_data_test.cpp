/*
 * Checks the tables of currencies and rooms: each priced currency has a picture file, and a room
 * hands out one loaded bundle until it is unloaded. The room test writes its own small asset
 * folder and restarts the app on it.
 */
#include "core/run_fixture.h"
#include "engine/files.h"
#include "home/items/room_data.h"

using namespace game;

namespace {

struct RoomDataTest : RunTest {};

TEST_F(RoomDataTest, EveryCurrencyHasAPicture) {
    for (CurrencyType type : {CurrencyType::Coin, CurrencyType::Gem, CurrencyType::Star, CurrencyType::Ads}) {
        std::string sprite = CurrencyDataTable::Instance().GetCurrencySprite(type);
        EXPECT_TRUE(engine::FileExists(ASSETS_FOLDER "/pictures/" + sprite + ".svg")) << sprite;
    }
    EXPECT_EQ(CurrencyDataTable::Instance().GetCurrencySprite(CurrencyType::None), "");
}

TEST_F(RoomDataTest, RoomsKeepTheirBundleUntilItIsUnloaded) {
    std::string assets = folder + "/assets";
    std::filesystem::create_directories(assets + "/resources");
    std::filesystem::create_directories(assets + "/streaming/kitchen");
    engine::ReplaceFile(assets + "/resources/rooms.json",
                        R"({"type":"RoomDataTable","data":[{"id":1},{"id":2,"assetBundleName":"kitchen"}]})");
    // The old app must be gone before the new one is built; the assignment alone would construct
    // the second while the first still lives.
    app.reset();
    app = std::make_unique<engine::App>(engine::AppSettings{.dataFolder = folder, .assetsFolder = assets});

    const RoomData* room = RoomDataTable::Instance().GetRoomDataWithId(2);
    ASSERT_TRUE(room);
    EXPECT_EQ(RoomDataTable::Instance().GetRoomDataWithId(3), nullptr);
    auto bundle = room->GetAssetBundle();
    ASSERT_TRUE(bundle);
    EXPECT_EQ(room->GetAssetBundle(), bundle);
    room->UnloadAssetBundle(true);
    EXPECT_FALSE(bundle->IsLoaded());
    // After an unload the room loads afresh and gives out another bundle.
    EXPECT_NE(room->GetAssetBundle(), bundle);
    room->UnloadAssetBundle(false);
    // The second unload finds nothing loaded and leaves a message.
    room->UnloadAssetBundle(false);
    EXPECT_TRUE(log.Has("Assetbundle not been loaded before : kitchen"));
    // Room 1 names no bundle, so it gets none.
    EXPECT_FALSE(RoomDataTable::Instance().GetRoomDataWithId(1)->GetAssetBundle());
    EXPECT_TRUE(log.Has("Load assetbundle failed : "));
}

} // namespace
