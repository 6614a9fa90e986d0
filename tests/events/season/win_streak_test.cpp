#include "events/season/win_streak.h"

#include "events/season/popup_christmas_reward.h"
#include "shop/shop_fixture.h"

using namespace game;

namespace {

struct WinStreakTest : ShopTest {
    WinStreakTest() { BeginWinStreak(); }

    // As it comes after a win.
    engine::Ref<PopupChristmasReward> Reach(int wins) {
        Player().WinStreakCount = wins;
        Player().WinStreakAnim = true;
        return Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupChristmasReward)
            .Open<PopupChristmasReward>();
    }
};

TEST_F(WinStreakTest, EveryStepPaysOnceHoweverItCloses) {
    const struct {
        int wins, coins, bombs, hammers, winsAfter;
    } cases[] = {{2, 200, 0, 0, 2}, {3, 200, 0, 0, 3}, {4, 0, 1, 0, 4},
                 {5, 0, 1, 0, 5},   {6, 0, 0, 1, 0},   {7, 0, 0, 1, 1}};
    for (const auto& c : cases) {
        const int coins = Player().cointCount;
        const std::int64_t bombs = Boosters(ZVMatch3::BoosterType::BombBooster), hammers = Hammers();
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

TEST_F(WinStreakTest, AnAdDoublesTheReward) {
    hasAds = true;
    StartAgain();
    BeginWinStreak();
    const std::int64_t hammers = Hammers();
    auto popup = Reach(6);
    Run(3);
    popup->BtnX2Reward();
    Run(0.3);
    ClosePanel(1); // it was watched
    Run(1.5);
    EXPECT_EQ(popup->item->countLabel->text, "x2");
    popup->PlayCollectItems();
    EXPECT_EQ(Hammers(), hammers + 2);
    EXPECT_EQ(Player().WinStreakCount, 0);
}

} // namespace
