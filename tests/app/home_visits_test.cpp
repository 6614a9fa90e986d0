/*
 * Plays visits to the home with ads that fill, and checks what the player owns afterwards and
 * which ads were reported. The tests set up the player's data directly, then act through Do, whose
 * waits put each tap or press at a chosen moment of the scene. AdsAtHome prepares a home where one
 * thing is bought already and its tests look for ads in the log file. Restarts in between show
 * whether something was really saved.
 */
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "engine/files.h"
#include "game_fixture.h"
#include "home/room_reward.h"
#include "services/remote/remote_config.h"

namespace {

const std::string home = "scene " + std::string(game::LoadSceneUtility::BrightnestSceneName);

TEST_F(GameTest, AnAdDoublesTheRoomsReward) {
    services.adUnits["*"].fills = true;
    Begin();
    Do("wait 9", home, "wait 1");
    for (const auto& item : game::Model::Instance().playRoomData.items) item->unlocked = true;
    // Saved before the reward is owed, since the test restarts later and must find the room still
    // complete.
    game::Model::Instance().Save();
    Decor::RoomReward::Owe(1);
    const int coins = Player().cointCount;

    Do(home, "wait 1.5", "press double", "wait 8");
    EXPECT_FALSE(IsInReach("double"));
    Do("restart", "wait 9", home, "wait 1.5"); // what was earned is not forgotten
    // Nothing is credited yet, even after the restart. The coins come with the tap that follows,
    // and then all at once: 1000 more than at the start.
    EXPECT_EQ(Player().cointCount, coins);
    EXPECT_FALSE(IsInReach("double")); // nor sold again
    Do("tap 960 1000", "wait 1");
    EXPECT_EQ(Player().cointCount, coins + 1000);
    // An hour in seconds, with 5 seconds of tolerance because the time is already running down.
    EXPECT_NEAR(Player().stamina.GetInfinityRemainingTime(), 3600, 5);
    EXPECT_EQ(Decor::RoomReward::Goods()[1].count, 500) << "the next room's isn't doubled";
}

// At home, with the first thing bought. Any button may bring an ad.
struct AdsAtHome : GameTest {
    void SetUp() override {
        services.adUnits["*"].fills = true;
        Begin(game::LoadSceneUtility::BrightnestSceneName, 8);
        game::Model::Instance().playRoomData.items[0]->unlocked = true;
        Player().AddCoin(1000);
        Do(home, "wait 1");
        auto& rules = KW::AdButtonRemoteConfigHandler::Instance();
        rules.kwbutton_playtime = 0;
        rules.kwbutton_ad_period = -1;
    }
    // Searches the whole log, so an ad from any earlier step of the test counts too. A log that
    // can't be read counts as no ad.
    bool WasShown(const std::string& ad) const {
        const auto reports = engine::ReadText(folder + "/crash_log.jsonl");
        return reports && reports->find("Show " + ad) != std::string::npos;
    }
};

TEST_F(AdsAtHome, ALookForAnAdTakesOneAd) {
    TapThing("c1_r2_paving");
    Do("wait 0.7", "press item info", "wait 2", "press look 2", "press keep", "wait 1", "press look 3",
       "wait 4", "press keep", "wait 1");
    // The home is left at once, without its own way out, and the restart follows. What the ad has
    // earned must therefore already be in the player's data.
    engine::App::Get().scenes.LoadNow("PlayLevels");
    Do("wait 6", "restart");
    EXPECT_FALSE(WasShown("Interstitial Ad"));
    EXPECT_TRUE(WasShown("Rewarded Ad"));
    const auto& bought = Player().brightnestData.GetUnlockedRoomData(1)->boughtItemData;
    // The shift binds tighter than the &, so this tests bit 2 (value 4), which belongs to the
    // "look 3" pressed above.
    EXPECT_TRUE(bought.back().variantUnlockedBits & 1 << 2) << "it is the player's, though the room has gone";
}

TEST_F(AdsAtHome, CoinsForAnAdAreCredited) {
    const int coins = Player().cointCount;
    Do("press coins", "wait 1", "press close", "wait 1", "press coins", "wait 1", "press coins by ad",
       "wait 7");
    EXPECT_EQ(Player().cointCount, coins + 100);
}

TEST_F(AdsAtHome, ATapThatIsRefusedBringsNone) {
    Do("press edit", "wait 0.06");
    TapThing("c1_r2_paving"); // the buttons are still growing
    Do("wait 1");
    EXPECT_FALSE(WasShown("Interstitial Ad"));
    TapThing("c1_r2_door"); // it can't be bought yet
    Do("wait 1");
    EXPECT_FALSE(WasShown("Interstitial Ad"));
    // The same tap as the first one, now that the buttons have grown. That it brings an ad shows
    // that the two refusals above were the reason for none.
    TapThing("c1_r2_paving");
    Do("wait 1");
    EXPECT_TRUE(WasShown("Interstitial Ad"));
}

TEST_F(GameTest, WhoComesFromALevelIsAskedForARating) {
    Begin("PlayLevels");
    Do("wait 6");
    Player().match3Data.level = 16;
    Player().brightnestData.GetUnlockedRoomData(1)->boughtItemData = {{"c1_r2_big_tree_left"}}; // no lesson
    // The two waits enclose the moment of the question: it isn't there after 2.3 seconds, but is
    // after 2.7.
    Do(home, "wait 2.3");
    const auto isAsked = [] {
        const auto popup = Popup::PopupSystem::Instance()->TopPopup();
        return popup && popup->type == game::PopupType::PopupRating && popup->object->IsActive();
    };
    EXPECT_FALSE(isAsked());
    Do("wait 0.4");
    EXPECT_TRUE(isAsked());
}

} // namespace
