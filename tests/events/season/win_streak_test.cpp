/*
 * Plays the win streak reward from its opening to its payout. Reach puts the player in the state
 * that a win leaves, a count and the WinStreakAnim flag, and opens the popup. The tests let time
 * run, collect or close, and compare coins, boosters and the count. The flag marks a reward still
 * owed: it has to stay set until the payout and be cleared by it.
 */
#include "engine/settings_store.h"
#include "events/add_events.h"
#include "events/season/popup_christmas_reward.h"
#include "events/season/streak_reward.h"
#include "shop/shop_fixture.h"

using namespace game;

namespace {

struct WinStreakTest : ShopTest {
    WinStreakTest() { AddEvents(); }

    // As it comes after a win.
    engine::Ref<PopupChristmasReward> Reach(int wins, float delay = 0) {
        Player().WinStreakCount = wins;
        Player().WinStreakAnim = true;
        return Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupChristmasReward)
            .SetDelayTime(delay)
            .Open<PopupChristmasReward>();
    }
    // AddEvents runs again after StartAgain, as it did in the constructor, so that the popup can
    // be opened in the new run too.
    void BeginWithAds() {
        hasAds = true;
        StartAgain();
        AddEvents();
    }
};

TEST_F(WinStreakTest, EveryStepPaysOnceHoweverItCloses) {
    const struct {
        int wins, coins, bombs, hammers, winsAfter;
    } cases[] = {{2, 200, 0, 0, 2}, {3, 200, 0, 0, 3}, {4, 0, 1, 0, 4},
                 {5, 0, 1, 0, 5},   {6, 0, 0, 1, 0},   {7, 0, 0, 1, 1}};
    // One player goes through all cases, so each amount is compared with what was there just
    // before. Six wins close the round: 6 leaves a count of 0, and 7 leaves 7 - 6 = 1.
    for (const auto& c : cases) {
        const int coins = Player().cointCount;
        const int64_t bombs = Boosters(ZVMatch3::BoosterType::BombBooster), hammers = Hammers();
        auto popup = Reach(c.wins);
        popup->PlayCollectItems(); // the reward hasn't come yet
        Run(3);
        ASSERT_TRUE(popup);
        EXPECT_TRUE(Player().WinStreakAnim);
        Popup::PopupSystem::Instance()->ClosePopup();
        Run(1);
        EXPECT_FALSE(popup);
        EXPECT_EQ(Player().cointCount, coins + c.coins) << c.wins;
        EXPECT_EQ(Boosters(ZVMatch3::BoosterType::BombBooster), bombs + c.bombs) << c.wins;
        EXPECT_EQ(Hammers(), hammers + c.hammers) << c.wins;
        EXPECT_EQ(Player().WinStreakCount, c.winsAfter);
        EXPECT_FALSE(Player().WinStreakAnim);
    }
}

// The next level began while they waited for their turn.
TEST_F(WinStreakTest, WhatWasClosedBeforeItWasSeenComesAgain) {
    Reach(6, 1.5f);
    // One second is less than the delay of 1.5, so the popup is closed while it still waits. Flag
    // and count must both survive that.
    Run(1);
    Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    EXPECT_TRUE(Player().WinStreakAnim);
    EXPECT_EQ(Player().WinStreakCount, 6);
    EXPECT_EQ(Hammers(), 0);

    for (bool isSeen : {false, true}) {
        Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupChristmasEvent)
            .SetDelayTime(1.5f)
            .Open();
        // One second ends before the delay of 1.5 is over, two seconds after it.
        Run(isSeen ? 2 : 1);
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
        EXPECT_EQ(Player().WinStreakPopupShowed, isSeen);
    }
}

TEST_F(WinStreakTest, WhatWasEarnedOutlivesTheStreak) {
    At(DateTime::On(2026, 12, 1));
    // Eight wins pass the end of a round once, which leaves a count of 8 - 6 = 2.
    for (int i = 0; i < 8; i++) StreakReward::CountWin(); // none of the rewards was to be seen yet
    EXPECT_EQ(Player().cointCount, 550);
    EXPECT_EQ(Boosters(ZVMatch3::BoosterType::BombBooster), 1);
    EXPECT_EQ(Hammers(), 1);
    EXPECT_EQ(Player().WinStreakCount, 2);

    // Losing the streak must not cancel the reward still owed: its 200 coins turn 550 into 750.
    Player().WinStreakCount = 0; // lost
    auto popup = Popup::Open<PopupChristmasReward>(PopupType::PopupChristmasReward);
    Run(3);
    EXPECT_EQ(popup->christmasPanel->winstreakText->GetText(), "Win streak 1");
    Popup::PopupSystem::Instance()->ClosePopup();
    EXPECT_EQ(Player().cointCount, 750);
    EXPECT_FALSE(Player().WinStreakAnim);
}

TEST_F(WinStreakTest, AnAdDoublesTheRewardOnceAndForGood) {
    BeginWithAds();
    auto popup = Reach(6);
    Run(3);
    popup->btnX2Reward->Press();
    Run(0.3);
    ClosePanel(1); // it was watched
    // Read from the file by a second store: the doubling must be on disk before the reward is
    // collected, or the restart below would lose it.
    EXPECT_EQ(engine::SettingsStore(folder + "/settings.json").Int(StreakReward::doubling.key), 2);
    Run(1.5);
    EXPECT_EQ(popup->playRewards[0]->countLabel->text, "x2");

    BeginWithAds(); // killed before it was collected
    popup = Reach(6);
    Run(3);
    EXPECT_EQ(popup->playRewards[0]->countLabel->text, "x2");
    EXPECT_FALSE(popup->btnX2Reward->object->IsActive());
    // Calls the handler directly, past the hidden button; even so no second ad may open.
    popup->BtnX2Reward();
    Run(0.3);
    EXPECT_FALSE(IsPanelOpen());
    popup->PlayCollectItems();
    // Six wins bring one hammer, doubled to two.
    EXPECT_EQ(Hammers(), 2);
    EXPECT_EQ(Player().WinStreakCount, 0);

    popup = Reach(2); // the next one is single again
    EXPECT_TRUE(popup->btnX2Reward->object->IsActive());
}

TEST_F(WinStreakTest, ARewardOutlivesItsSeason) {
    At(DateTime::On(2026, 3, 1));
    auto popup = Reach(4);
    Run(3);
    EXPECT_FALSE(popup->christmasPanel->object->IsActive());
    popup->PlayCollectItems();
    Run(1);
    EXPECT_FALSE(popup);
    EXPECT_EQ(Boosters(ZVMatch3::BoosterType::BombBooster), 1);
}

} // namespace
