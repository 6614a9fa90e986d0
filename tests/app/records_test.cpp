/*
 * Holds the records to the data they stand for, in two ways. The first test walks the members of
 * default-made records with the compiler's own dump of a struct and gathers the names that the
 * record's field description doesn't find; what is left must be exactly the exceptions written in
 * the test. The second maps type names to asset kinds, goes through the JSON files below the
 * assets folder and reads each by the type it states. There a file of an unlisted type, a failed
 * read and an error in the log each fail the test.
 */
#include "cars/model/car_scene_data.h"
#include "cars/model/cars_db.h"
#include "classic/hud/collect_icon_table.h"
#include "core/inventory/config_base.h"
#include "core/inventory/energy_control_config.h"
#include "core/inventory/price_configs.h"
#include "core/inventory/zv_test.h"
#include "core/player/player_data.h"
#include "core/run_fixture.h"
#include "engine/assets.h"
#include "events/quests/quest_pool.h"
#include "home/items/room_data.h"
#include "home/items/room_design.h"
#include "match3/board/levels/level_db.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/pieces/jewel_pack_table.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "match3/view/powerups/powerups_db.h"
#include "rewards/reward_item_table.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/rooms_db.h"
#include "rooms/model/scene_objects_db.h"
#include "rooms/scene/room_scene_data.h"
#include "screens/dialogs/rate_caller_settings.h"
#include "screens/shop/offers_db.h"
#include "screens/stack/screen_settings.h"
#include "services/ads/mock_up_native_ad.h"
#include "services/basics/services_file.h"
#include "services/remote/ad_config.h"
#include "services/remote/win_game_ad_configs.h"
#include "services/store/orders.h"

// A member that its record doesn't list among its fields is neither saved nor read.

using namespace game;
using namespace ZVMatch3;

namespace {

// Given to the dump as its printing function. The call operator must be const to serve as a
// temporary's callback here, yet can still add names, as `names` is a reference to the caller's
// vector.
struct Unlisted {
    const engine::Record& record;
    std::vector<std::string>& names;

    // Called for each member, with its depth as spaces, type and name; and for what stands between them.
    void operator()(const char*, const char* depth, const char*, const char* name, auto...) const {
        // Two spaces mark the record's own members; those of a nested record come deeper and are
        // skipped, so a nested type has to be named as a record of its own. The std::string makes
        // this a comparison of text and not of pointers.
        if (depth == std::string("  ") && !record.Find(name)) names.push_back(name);
    }
    // Takes the calls that don't begin with four strings, such as those for braces; without it the
    // dump wouldn't compile.
    void operator()(auto...) const {}
};
// Answers the names in the order of the types given and, within one, of declaration. Each type may
// be given once, as std::get by type doesn't compile for a repeated one.
template <class... Records>
std::vector<std::string> MembersNotSaved() {
    std::vector<std::string> names;
    const std::tuple<Records...> records;
    (__builtin_dump_struct(&std::get<Records>(records), Unlisted{engine::FieldsOf<Records>(), names}), ...);
    return names;
}

TEST(Records, SaveAllThatIsKnownOfThePlayer) {
    EXPECT_THAT((MembersNotSaved<PlayerData, Stamina, HeadStartBoosterInfinity, PiggyBankData,
                                 Match3::PlayerMatch3Data, PlayerBrightnestData, UnlockedRoomData,
                                 UnlockedDesignItemData, TempData, PlayerCollectorData>()),
                testing::IsEmpty());
    // An exact list: it fails for a new member that was forgotten, and also once one of these two
    // becomes a field under its own name.
    EXPECT_THAT((MembersNotSaved<QuestData, Quest>()),
                testing::ElementsAre("allQuest", "config")); // as `data` and `types`
    EXPECT_THAT((MembersNotSaved<Orders, Orders::Order, Orders::Request, StoreOrder, StoreOrder::Item,
                                 StoreProduct>()),
                testing::ElementsAre("asked")); // as `requests`
}

template <class... Records>
std::map<std::string, const engine::AssetKind*> KindsOf() {
    return {{engine::TypeName<Records>(), &engine::AssetKindOf<Records>()}...};
}

struct AssetRecords : RunTest {};

TEST_F(AssetRecords, ReadAllThatTheirFilesSay) {
    // A new type of asset needs its record in this list as soon as a file of it lies in the
    // folder.
    auto kinds =
        KindsOf<AdConfigTable, BuyMovesPricesConfig, BuyMovesPricesConfig_forADS, CarSceneData, CarsDB,
                classic::CollectIconTable, ConfigBase, CurrencyDataTable, DecoratingSceneConfig, DialogueData,
                EnergyControlConfig, ExperimentDefinitionAssetStore, GiftsDefinitionDB, JewelPackTable,
                LevelDB, LivesPriceConfig, Match3Settings, Match3StagesDB, MockUpNativeAdSettings, OffersDB,
                PowerupsDB, QuestPool, RateCallerSettings, RewardItemTable, RoomDataTable, Decor::RoomDesign,
                RoomSceneData, RoomsDB, SceneObjectsDB, ScreenSettings, ServicesFile, WinGameAdConfigTable>();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ASSETS_FOLDER)) {
        if (entry.path().extension() != ".json") continue;
        const std::string file = entry.path(), type = engine::TypeOfAsset(file);
        if (type.empty()) continue; // it says where painted pictures stand
        // Has to stop the test here: for an unknown type `kinds[type]` would add a null pointer,
        // and the next line would follow it.
        ASSERT_TRUE(kinds.contains(type)) << file << " is of a type that isn't listed above";
        EXPECT_TRUE(engine::ReadAsset(file, *kinds[type])) << file;
    }
    // Catches what was logged as an error on the way, even where the read itself answered true.
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
