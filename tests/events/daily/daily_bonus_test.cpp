/*
 * Plays the daily bonus through its pop-up on a set clock: claiming, doubling by an ad, closing,
 * and staying open past midnight. What is due comes from two saved fields, the day counter and the
 * text of the last claim, which the tests write directly to reach a state. A payment shows up as a
 * PopupReward that has to be collected before the next step.
 */
#include "core/inventory/player_inventory.h"
#include "events/daily/daily_bonus.h"
#include "events/daily/popup_daily_bonus.h"
#include "events/events_fixture.h"

using namespace game;
using enum RewardType;

namespace {

struct DailyBonusTest : EventsTest {
    auto Open() { return EventsTest::Open<PopupDailyBonus>(PopupType::PopupDailyBonus); }
    static int64_t PowerHammers() { return PlayerInventory::Instance().OwnedCount(PowerupType::PowerHammer); }
};

TEST_F(DailyBonusTest, SevenDaysPayWhatTheyPromiseAndBeginAgain) {
    PlayerData& player = Player();
    player.cointCount = player.gemCount = 0;
    const auto discos = [] {
        return PlayerInventory::Instance().OwnedCount(ZVMatch3::BoosterType::DiscoBooster);
    };
    const int64_t hammers = PowerHammers(), discosBefore = discos();
    const struct {
        // Totals since the start, not the day's own prize: day five adds 1000 coins (300 to 1300),
        // day seven 50 gems (3 to 53), and the eighth row pays day one's 300 coins again. Only
        // lives is no total: it tells whether endless lives are running on that day.
        int coins, gems, discos, powerHammers, lives;
    } sums[] = {{300, 0, 0, 0, 0},  {300, 3, 0, 0, 0},  {300, 3, 2, 0, 0},   {300, 3, 2, 2, 0},
                {1300, 3, 2, 2, 0}, {1300, 3, 2, 4, 1}, {1300, 53, 2, 4, 0}, {1600, 53, 2, 4, 0}};
    int day = 0;
    for (const auto& sum : sums) {
        SCOPED_TRACE(++day);
        auto popup = Open();
        // Must do nothing. The modulo wraps the seven cards: on day 7 tomorrow's is days[0], and
        // on day 8 it is days[1].
        popup->look.days[day % 7].claim->Press(); // tomorrow's
        EXPECT_TRUE(DailyBonusUtility::Available());
        popup->look.days[(day - 1) % 7].claim->Press();
        EXPECT_EQ(player.cointCount, sum.coins);
        EXPECT_EQ(player.gemCount, sum.gems);
        EXPECT_EQ(discos(), discosBefore + sum.discos);
        EXPECT_EQ(PowerHammers(), hammers + sum.powerHammers);
        EXPECT_EQ(player.stamina.GetInfinityRemainingTime() > 0, sum.lives == 1);
        EXPECT_FALSE(DailyBonusUtility::Available());
        CollectReward();
        EXPECT_EQ(Top(), PopupType::None);
        // A whole day brings the next date, and also lets the endless lives of day six run out
        // before row seven expects none.
        Pass(86400);
    }
    EXPECT_EQ(Told("daily_bonus_d"), 3);
    EXPECT_TRUE(DailyBonusUtility::RewardsOf(7, 1).empty()) << "a damaged save may ask for it";
}

TEST_F(DailyBonusTest, AnAdDoublesTheDay) {
    // The counter starts at zero, so 5 is the sixth day, whose two power hammers become four when
    // doubled.
    Player().currentDailyBonusDay = 5;
    const int64_t hammers = PowerHammers();
    auto popup = Open();
    popup->look.days[5].x2RewardButton->Press();
    // Leaving the ad early neither pays nor moves the day, so the same button works once more.
    Watch(false);
    EXPECT_EQ(Player().currentDailyBonusDay, 5);
    Run(3); // the next ad is loaded
    popup->look.days[5].x2RewardButton->Press();
    Watch();
    EXPECT_EQ(PowerHammers(), hammers + 4);
    EXPECT_NEAR(Player().stamina.GetInfinityRemainingTime(), 3600, 1);
    EXPECT_EQ(Player().currentDailyBonusDay, 6);
    EXPECT_EQ(Top(), PopupType::PopupReward);
}

TEST_F(DailyBonusTest, IsThereOnceOnEachDateOfTheDevice) {
    const struct {
        const char* last;
        // Dates count, not hours: from 23:59:00 half a minute is too soon, but one minute later it
        // is midnight and a bonus is there. A last claim one day ahead of the clock blocks, one
        // ten years ahead doesn't, and a text that is no date counts as no claim.
        DateTime now;
        bool isThere;
    } cases[] = {{"", DateTime::On(2026, 3, 10, 12), true},
                 {"2026-03-10 23:59:00", DateTime::On(2026, 3, 10, 23, 59, 30), false},
                 {"2026-03-10 23:59:00", DateTime::On(2026, 3, 11), true},
                 {"2026-03-11 12:00:00", DateTime::On(2026, 3, 10, 12), false}, // turned back
                 {"2036-03-11 12:00:00", DateTime::On(2026, 3, 10, 12), true},  // by years
                 {"2025-03-10 12:00:00", DateTime::On(2026, 3, 10, 12), true},
                 {"nonsense", DateTime::On(2026, 3, 10, 12), true}};
    for (const auto& each : cases) {
        SetNow(each.now);
        Player().lastReceiveDailyBonusTime = each.last;
        EXPECT_EQ(DailyBonusUtility::Available(), each.isThere) << each.last;
    }
}

TEST_F(DailyBonusTest, NobodyLeavesWithoutTheirsAndEverybodyCanLeave) {
    Player().cointCount = 0;
    auto popup = Open();
    // Closing with an unclaimed bonus claims it, here day one's 300 coins.
    popup->look.closeButton->Press();
    EXPECT_EQ(Player().cointCount, 300);
    CollectReward();

    Player().lastReceiveDailyBonusTime = "";
    popup = Open();
    EXPECT_TRUE(popup->available);
    // The pop-up still believes the bonus is available, so closing has to ask again. Day two is
    // due by now and pays gems, so a second payment would show as a reward on top rather than in
    // the coins.
    Player().lastReceiveDailyBonusTime = DateTimeUtility::GetNow().Text(); // on another way meanwhile
    popup->look.closeButton->Press();
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::None);
    EXPECT_EQ(Player().cointCount, 300);
}

TEST_F(DailyBonusTest, AnAdThatIsLeftEarlyCostsNothing) {
    for (bool closes : {true, false}) {
        Player().lastReceiveDailyBonusTime = "";
        // Back to day one in both rounds, so that either way out pays the single 300 and not the
        // double.
        Player().currentDailyBonusDay = Player().cointCount = 0;
        auto popup = Open();
        popup->look.days[0].x2RewardButton->Press();
        Watch(false); // the next one has yet to load
        closes ? popup->look.closeButton->Press() : popup->look.days[0].claim->Press();
        EXPECT_EQ(Player().cointCount, 300);
        CollectReward();
        // Gives the next ad time to load, or the second round's doubling button would have none to
        // show.
        Run(3);
    }
}

TEST_F(DailyBonusTest, ShowsTheNewDayToWhoComesBackToIt) {
    Player().cointCount = 0;
    Player().lastReceiveDailyBonusTime = DateTimeUtility::GetNow().Text();
    auto popup = Open();
    SleepUntil(DateTime::On(2026, 3, 11, 9));
    EXPECT_TRUE(popup->look.days[0].x2RewardButton->object->IsActive());
    popup->look.closeButton->Press();
    EXPECT_EQ(Player().cointCount, 300);
}

TEST_F(DailyBonusTest, CountsDownToMidnightAndThenClosesItselfAlone) {
    // Six seconds to midnight, of which opening takes half a second, so the countdown has a single
    // digit left.
    SetNow(DateTime::On(2026, 3, 10, 23, 59, 54));
    Player().lastReceiveDailyBonusTime = DateTimeUtility::GetNow().Text();
    auto popup = Open();
    EXPECT_EQ(popup->look.nextRewardTime->GetText().substr(0, 7), "00:00:0");
    // KeepShowing leaves the daily pop-up alive underneath, where its countdown goes on.
    Popup::PopupSystem::GetOpenBuilder()
        .SetType(PopupType::PopupReward)
        .SetCurrentPopupBehaviour(Popup::CurrentPopupBehaviour::KeepShowing)
        .Open();
    // Passes midnight. The bonus pop-up must close itself and not simply whatever is on top, which
    // is the reward by then.
    Run(8);
    EXPECT_FALSE(popup);
    EXPECT_EQ(Top(), PopupType::PopupReward);
}

} // namespace
