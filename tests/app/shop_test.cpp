/*
 * Follows purchases from the shop into the rest of the game. The first test buys a skin for gems
 * and looks for it on the board and, after a restart, in the saved player. The second lets a store
 * order be answered in the middle of a scene change and wants the gems and the reward to arrive in
 * the next scene.
 */
#include "app/game_fixture.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "flow/settings/popup_select_jewel.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/pieces/jewel_pack_table.h"

using namespace game;

namespace {

struct WholeShopTest : GameTest {
    template <class T>
    engine::Ref<T> Open(PopupType type) {
        // The reference that is returned turns empty once the popup is gone, which the skin test
        // uses to see that it has closed.
        auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(type).Open<T>();
        Do("wait 0.5");
        return popup;
    }
};

TEST_F(WholeShopTest, ABoughtSkinIsOnTheBoard) {
    Begin(LoadSceneUtility::Match3SceneName);
    Do("wait 3");
    // Asks the table for the red chip's picture each time, so the value before and after the
    // purchase can differ.
    const auto picture = [] {
        return ZVMatch3::JewelPackTable::Instance()
            .GetChipDisplaySettings(ZVMatch3::ChipType::Chip, ItemColor::Red)
            ->displaySprite;
    };
    const auto before = picture();
    // One gem short of the price of 200, which is then paid to the last gem.
    Player().gemCount = 199;
    auto skins = Open<PopupSelectJewel>(PopupType::PopupSelectJewel);
    Do("press unlock"); // too dear: the gem shop opens
    EXPECT_EQ(Popup::PopupSystem::Instance()->TopPopup()->type, PopupType::PopupGemStore);
    // Uncovers the skins again, so that the next unlock is pressed there.
    Popup::PopupSystem::Instance()->ClosePopup();
    Player().gemCount = 200;
    Do("wait 0.5", "press unlock");
    // Changes to the other skin and back: the bought one is put on a second time and must not be
    // paid for again.
    for (const auto& [index, id] : {std::pair(1, "fruit"), {0, "jp"}, {1, "fruit"}}) {
        const PieceLookTile& look = skins->jewelUnlockViews[index].look;
        look.tile->Press();
        EXPECT_EQ(Player().match3Data.jewelPackId, id);
        EXPECT_TRUE(look.selectedImage->IsActive());
    }
    EXPECT_EQ(Player().gemCount, 0) << "it is paid for once";
    Do("press select", "wait 3");
    EXPECT_FALSE(skins);
    EXPECT_NE(picture(), before);
    Do("restart");
    EXPECT_EQ(Player().match3Data.jewelPackId, "fruit");
    EXPECT_THAT(Player().match3Data.unlockedJewelPackIds, testing::Contains("fruit"));
}

// The store takes its time, and the player goes on.
TEST_F(WholeShopTest, WhatIsPaidForAsTheSceneChangesIsSeenInTheNextOne) {
    Begin();
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(11);
    Player().brightnestData.unlockedRoomData = {
        {.roomId = 1, .boughtItemData = {{"c1_r2_big_tree_left"}}}}; // its lesson is over
    const auto isRewardSeen = [] {
        const auto top = Popup::PopupSystem::Instance()->TopPopup();
        // A reward shown while the scenes still change doesn't count, as it would vanish with the
        // old one.
        return top && top->type == PopupType::PopupReward && !LoadSceneUtility::IsSceneChanging();
    };
    const auto buyGemsAnd = [&](const auto&... leave) {
        float& delay = ServicesFile::Current().store.delay;
        delay = 2.7f;
        Do("wait 1", "tap 552 872"); // the greatest of the bundles
        // Only the order just made is to be late; its answer is due after 2.7 seconds.
        delay = 0;
        Do("press close", "wait 1", leave...);
        // The waits since the order come to 2 seconds, so nothing has arrived yet. The 0.6 that
        // follow, with the time the steps themselves take, bring the answer while the scene is
        // changing.
        EXPECT_EQ(Player().gemCount, 0);
        Do("wait 0.6");
        EXPECT_TRUE(LoadSceneUtility::IsSceneChanging());
        EXPECT_EQ(Player().gemCount, 1500);
        Do("wait 5");
        EXPECT_TRUE(isRewardSeen());
        Do("tap 960 1000", "wait 1");
        EXPECT_FALSE(isRewardSeen());
        EXPECT_EQ(Player().gemCount, 1500);
    };
    Do("wait 9", "press play", "wait 8", "press gems");
    buyGemsAnd("press play", "wait 1", "press play");
    // Back to 0, so that the second round can expect the same numbers. This time the player leaves
    // a level instead of entering one.
    Player().gemCount = 0;
    Do("wait 3", "press use", "wait 1", "press buy"); // too dear: the gem shop opens
    buyGemsAnd("wait 1", "press exit");
}

} // namespace
