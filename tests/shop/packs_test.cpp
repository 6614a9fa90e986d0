/*
 * Checks when the packs and the piggy bank are on sale, what they pay and how they bear a clock
 * that jumps. At sets the date, Open shows a pop-up, pressing its button starts a purchase, and
 * Run lets the store answer and the goods arrive. The pig is a small state machine in the player's
 * data: it is filled, then bought or missed, which changes its level, gems and rest. Many tests
 * loop over cases with one player, so whatever an earlier case left must be reset or counted in.
 */
#include "rewards/features.h"
#include "shop/packs/pack_utilities.h"
#include "shop/packs/popup_pack.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/piggy_bank/popup_piggy_bank.h"
#include "shop/piggy_bank/popup_piggy_bank_collect.h"
#include "shop/shop_fixture.h"

using namespace game;

namespace {

DateTime On(int year, int month, int day, int hour = 0, int minute = 0, int second = 0) {
    return DateTime::On(year, month, day, hour, minute, second);
}

struct PacksTest : ShopTest {
    // Buys through the real button and closes the reward, so that the next purchase starts without
    // pop-ups. A failed ASSERT leaves only this helper; the calling test goes on.
    void Buy(PopupType type) {
        auto pack = Open<PopupPack>(type);
        ASSERT_TRUE(pack);
        pack->look.buy->Press();
        Run(1);
        EXPECT_EQ(Top(), PopupType::PopupReward);
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    }
    PiggyBankData& Pig() { return Player().piggyBankData; }
    // Replaces the whole record first, so misses, rest and removal from an earlier case don't leak
    // into the next.
    void SetPig(int level, int gems) {
        Pig() = {};
        Pig().level = level;
        Pig().gemCount = gems;
    }
};

TEST_F(PacksTest, AreOnSaleAtTheirTime) {
    using enum Feature;
    const struct {
        Feature pack;
        DateTime time;
        int level;
        bool isOnSale;
    } cases[] = {
        {StarterPack, On(2026, 5, 1), 9, false},
        {StarterPack, On(2026, 5, 1), 10, true},
        {WeeklyPack, On(2026, 1, 8, 23, 59), 15, false}, // a Thursday
        {WeeklyPack, On(2026, 1, 9), 14, false},
        {WeeklyPack, On(2026, 1, 9), 15, true},
        {WeeklyPack, On(2026, 1, 11, 23, 59), 15, true},
        {WeeklyPack, On(2026, 1, 12), 15, false},
        {MonthlyPack, On(2026, 3, 19, 23, 59), 20, false},
        {MonthlyPack, On(2026, 3, 20), 19, false},
        {MonthlyPack, On(2026, 3, 20), 20, true},
        {HalloweenPack, On(2026, 10, 20, 23, 59), 10, false},
        {HalloweenPack, On(2026, 10, 21), 10, true},
        {HalloweenPack, On(2026, 11, 5), 10, true},
        {HalloweenPack, On(2026, 11, 5, 0, 0, 1), 10, false},
        {ChristmasPack, On(2026, 11, 19, 23, 59), 3, false},
        {ChristmasPack, On(2026, 11, 20), 2, false},
        {ChristmasPack, On(2026, 11, 20), 3, true},
        {ChristmasPack, On(2027, 1, 15), 3, true},
        {ChristmasPack, On(2027, 1, 15, 1), 3, false},
    };
    // The pairs of cases mark both edges of each sale. The weekly pack runs from Friday 0:00 until
    // just before Monday 0:00, whereas the Halloween and Christmas packs are still sold at the
    // very midnight that ends them: 5 November 0:00:00 is in, one second later is out.
    for (const auto& c : cases) {
        At(c.time, c.level);
        EXPECT_EQ(Features(c.pack).Available(), c.isOnSale) << int(c.pack) << " at " << c.time.Text();
    }
}

TEST_F(PacksTest, TellHowLongTheyLast) {
    const struct {
        float (*secondsLeft)();
        DateTime now, end;
    } cases[] = {{WeeklyPackUtility::GetRemainingTimeInSeconds, On(2026, 1, 9, 6), On(2026, 1, 12)},
                 {WeeklyPackUtility::GetRemainingTimeInSeconds, On(2026, 1, 11, 6), On(2026, 1, 12)},
                 {MonthlyPackUtility::GetRemainingTimeInSeconds, On(2026, 1, 31), On(2026, 2, 1)},
                 {MonthlyPackUtility::GetRemainingTimeInSeconds, On(2026, 12, 20), On(2027, 1, 1)},
                 {HalloweenPackUtility::GetRemainingTimeInSeconds, On(2026, 10, 30, 1), On(2026, 11, 5)},
                 {ChristmasPackUtility::GetRemainingTimeInSeconds, On(2026, 12, 1, 12), On(2027, 1, 15)},
                 {ChristmasPackUtility::GetRemainingTimeInSeconds, On(2027, 1, 2), On(2027, 1, 15)}};
    for (const auto& c : cases) {
        At(c.now);
        EXPECT_EQ(c.secondsLeft(), float((c.end - c.now).TotalSeconds())) << c.now.Text();
    }
    // Still at the last case's date, 2 January, which is 13 days before the end. Reordering the
    // cases would change this text.
    EXPECT_EQ(Open<PopupPack>(PopupType::PopupChristmasSale)->look.timeText->GetText(), "13d:00h");
    At(On(2026, 1, 1, 12));
    EXPECT_EQ(StarterPackUtility::GetRemainingTimeInSeconds(), 86400);
    At(On(2026, 1, 1, 13));
    EXPECT_EQ(StarterPackUtility::GetRemainingTimeInSeconds(), 82800);
    // 24 hours and 5 seconds after the countdown stood at its full day, it has run out and begins
    // anew. A clock set back also gives a full day, not one prolonged by the months between.
    for (DateTime newDay : {On(2026, 1, 2, 12, 0, 5), On(2025, 6, 1)}) { // or the clock was set back
        At(newDay);
        EXPECT_EQ(StarterPackUtility::GetRemainingTimeInSeconds(), 86400);
    }
}

// Friday 31 December 2021 is in the last week of its year, the day after in the first of the next.
TEST_F(PacksTest, TheWeeklyPackIsSoldOnceAWeek) {
    const struct {
        DateTime time;
        int week;
    } days[] = {{On(2021, 12, 31), 53}, {On(2022, 1, 1), 1}, {On(2022, 1, 7), 2}};
    // The first two days lie in one weekend, yet the pack is sold on both, because the number of
    // the week changes with the year. Three purchases of 300 gems make the 900 below.
    for (const auto& [time, week] : days) {
        At(time);
        EXPECT_EQ(WeeklyPackUtility::GetWeekOfYear(), week);
        ASSERT_TRUE(WeeklyPackUtility::Available()) << time.Text();
        Buy(PopupType::PopupWeeklyPack);
        EXPECT_FALSE(WeeklyPackUtility::Available());
    }
    // Sunday night still belongs to the week of Friday the 7th, so the pack bought then isn't
    // offered again before the sale closes.
    At(On(2022, 1, 9, 23));
    EXPECT_FALSE(WeeklyPackUtility::Available());
    EXPECT_TRUE(Player().noAds);
    EXPECT_EQ(Player().gemCount, 900);
}

TEST_F(PacksTest, SeasonalPacksAreSoldOnceASeason) {
    const struct {
        PopupType popup;
        bool (*available)();
        DateTime bought, later, next;
    } packs[] = {{PopupType::PopupMonthlyPack, MonthlyPackUtility::Available, On(2026, 3, 20),
                  On(2026, 3, 31), On(2026, 4, 20)},
                 {PopupType::PopupHalloween, HalloweenPackUtility::Available, On(2026, 10, 25),
                  On(2026, 11, 4), On(2027, 10, 21)},
                 {PopupType::PopupChristmasSale, ChristmasPackUtility::Available, On(2025, 12, 1),
                  On(2026, 1, 10), On(2026, 11, 20)}};
    int gems = 0;
    for (const auto& pack : packs) {
        At(pack.bought);
        const int64_t hammers = Hammers();
        // Unlimited stamina and the freedom from ads are taken away before each purchase, so that
        // the checks below see what this pack gave and not the one before. Gems are left to add up
        // instead.
        Player().stamina.infinityTime = -1;
        Player().noAds = false;
        Buy(pack.popup);
        EXPECT_TRUE(Player().noAds);
        EXPECT_EQ(Player().gemCount, gems += 1000);
        EXPECT_EQ(Hammers(), hammers + 5);
        EXPECT_NEAR(Player().stamina.GetInfinityRemainingTime(), 3600, 5);
        // Later in the same season, even across a change of month or year: the Christmas pack
        // bought in December 2025 stays sold on 10 January 2026.
        At(pack.later);
        EXPECT_FALSE(pack.available()) << pack.later.Text();
        At(pack.next);
        EXPECT_TRUE(pack.available()) << pack.next.Text();
    }
}

TEST_F(PacksTest, AClockThatWasAheadByYearsKeepsNoOfferAway) {
    At(On(2036, 12, 1), 12);
    Buy(PopupType::PopupChristmasSale);
    SetPig(4, 500);
    PiggyBankUtility::OnSmashSucessful();
    // Ten years back, the purchase and the pig's rest both lie far in the future. Such dates must
    // be dropped, or the offers would stay away until 2036.
    At(On(2026, 12, 1), 12);
    EXPECT_TRUE(ChristmasPackUtility::Available());
    EXPECT_TRUE(PiggyBankUtility::Available());

    // Now the clock goes back by a single day only. The three days of rest after buying at level 4
    // must hold, or setting the clock back would end them.
    SetPig(4, 500);
    PiggyBankUtility::OnSmashSucessful();
    At(On(2026, 11, 30), 12);
    EXPECT_FALSE(PiggyBankUtility::Available()) << "a day doesn't end its rest";
}

TEST_F(PacksTest, AClockThatWasBehindForAWhileCostsNoPig) {
    SetPig(4, 500);
    // Neither going back nor the leap from 1970 to 2026 may count as time that ran out: a missed
    // pig of level 4 would fall to level 2 and lose its 500 gems. Nor may the remaining time grow
    // beyond one day.
    for (DateTime time : {On(2026, 12, 1), On(2026, 11, 30), On(1970, 1, 1), On(2026, 12, 1, 1)}) {
        At(time, 12);
        PiggyBankUtility::Initialize();
        EXPECT_EQ(Pig().gemCount, 500) << time.Text();
        EXPECT_LE(PiggyBankUtility::Get_RemainingTime_To_PeriodExpired(), 86400) << time.Text();
    }
}

// Their pop-up was open when they ended.
TEST_F(PacksTest, APackBoughtJustAfterItsEndDoesntCostTheNext) {
    const struct {
        PopupType popup;
        bool (*available)();
        DateTime bought, next;
    } packs[] = {
        {PopupType::PopupWeeklyPack, WeeklyPackUtility::Available, On(2026, 1, 12), On(2026, 1, 16)},
        {PopupType::PopupMonthlyPack, MonthlyPackUtility::Available, On(2026, 2, 1), On(2026, 2, 20)}};
    // Both purchases fall on the first moment after the sale, Monday 0:00 and the 1st of the
    // month. They must count for the period that has just ended, or the coming sale would be taken
    // for used.
    for (const auto& pack : packs) {
        At(pack.bought);
        Buy(pack.popup);
        At(pack.next);
        EXPECT_TRUE(pack.available()) << pack.next.Text();
    }
}

TEST_F(PacksTest, TheChristmasGoodsShakeWhereTheyStand) {
    At(On(2026, 12, 1), 10);
    auto pack = Open<PopupPack>(PopupType::PopupChristmasSale);
    const auto good = pack->look.rewards[0];
    Run(1.7);
    // Taken once the goods have landed. The later checks measure from this one point, so a place
    // that drifted with each return would be noticed.
    const engine::Vec2 rest = good->AnchoredPosition();
    EXPECT_FLOAT_EQ(pack->look.lightTransform->object->LocalScale().x, 1);
    for (double time : {0.6, 5.0}) { // it begins anew
        Run(time);
        EXPECT_NE(good->AnchoredPosition(), rest) << time;
        EXPECT_LT(glm::distance(good->AnchoredPosition(), rest), 30) << time;
    }
    // The waits differ so that the player leaves at different moments of the movement. Wherever a
    // good was then, it must start far away again and end at its first resting place.
    for (double time : {1.2, 0.8, 3.0}) { // they fly anew for who comes back, to the same place
        const engine::Vec2 before = good->AnchoredPosition();
        runner->SetInBackground(true);
        EXPECT_EQ(good->AnchoredPosition(), before) << "the store lies over an empty suitcase";
        runner->SetInBackground(false);
        EXPECT_GT(glm::distance(good->AnchoredPosition(), rest), 100);
        Run(time);
    }
    EXPECT_LT(glm::distance(good->AnchoredPosition(), rest), 30);
}

TEST_F(PacksTest, EitherStarterPackEndsTheOffer) {
    At(On(2026, 5, 1), 10);
    const struct {
        PackLook StarterPackLook::* pack;
        int gems, hammers;
    } packs[] = {{&StarterPackLook::small, 120, 1}, {&StarterPackLook::large, 250, 3}};
    for (const auto& [pack, gems, hammers] : packs) {
        // The first purchase ends the offer for both sizes, so it is reopened here for the second.
        Player().purchasedStartPack = false;
        Player().gemCount = 0;
        Player().stamina.infinityTime = -1;
        const int64_t hammersBefore = Hammers();
        bool isTaken = false;
        auto offer = Open<PopupStarterPack>(PopupType::PopupStarterPack);
        offer->acceptEvent = [&] { isTaken = true; };
        (offer->look.*pack).buy->Press();
        Run(1);
        EXPECT_TRUE(isTaken);
        EXPECT_EQ(Player().gemCount, gems);
        EXPECT_EQ(Hammers(), hammersBefore + hammers);
        EXPECT_NEAR(Player().stamina.GetInfinityRemainingTime(), 3600, 5);
        EXPECT_FALSE(StarterPackUtility::Available());
    }
}

// ---- the pig

TEST_F(PacksTest, ThePigFillsAndIsBought) {
    At(On(2026, 5, 1), 12);
    SetPig(1, 55);
    EXPECT_TRUE(PiggyBankUtility::Available());
    EXPECT_FALSE(PiggyBankUtility::CanSmash());
    PiggyBankUtility::OnStash(8);
    EXPECT_EQ(Pig().gemCount, 63);
    EXPECT_EQ(PiggyBankUtility::Get_RemainingTime_To_PeriodExpired(), 86400);

    auto pig = Open<PopupPiggyBank>(PopupType::PopupPiggyBank);
    EXPECT_EQ(pig->look.timeText->GetText(), "24:00:00");
    EXPECT_FLOAT_EQ(pig->look.minGemText->object->Get<engine::ui::RectTransform>()->AnchoredPosition().x,
                    0.75f * 700); // 60 of 80 gems
    pig->look.buyButton->Press();
    // The purchase is already under way. From here until it is answered, neither the expired time,
    // a miss nor new gems may change the pig, so that the player gets the 63 gems that were shown.
    SetNow(now.AddDays(1.1)); // the time runs out while the store is open
    PiggyBankUtility::Initialize();
    PiggyBankUtility::OnSmashMissed();
    PiggyBankUtility::OnStash(8); // and a level is won
    EXPECT_EQ(Pig().gemCount, 63);
    Run(1);
    EXPECT_EQ(Player().gemCount, 63);
    EXPECT_EQ(Pig().level, 2);
    EXPECT_EQ(Pig().gemCount, 0);
    EXPECT_EQ(Pig().missingCount, 0);
    EXPECT_EQ(Top(), PopupType::PopupReward);
}

TEST_F(PacksTest, APigThatChangesWhileItIsShownIsNotSoldUnseen) {
    // The play button needs a pop-up of this type to open; any template will do.
    Popup::AddPopup(PopupType::PopupGameStart, PopupRewardTemplate); // any
    At(On(2026, 5, 1), 12);
    for (int level : {3, 5}) {
        SetPig(level, 1000);
        auto pig = Open<PopupPiggyBank>(PopupType::PopupPiggyBank);
        // Either call empties the pig behind the open pop-up: a miss at level 3 or a purchase at
        // level 5. Pressing buy must then sell nothing and show the new state, with 0 gems and no
        // buy button.
        level == 3 ? PiggyBankUtility::OnSmashMissed() : PiggyBankUtility::OnSmashSucessful();
        pig->PressBuyButton();
        Run(1);
        EXPECT_EQ(Player().gemCount, 0);
        EXPECT_EQ(Top(), PopupType::PopupPiggyBank);
        EXPECT_EQ(pig->look.gemText->GetText(), "0");
        EXPECT_FALSE(pig->look.buyButton->object->IsActive());
        pig->look.playButton->Press();
        EXPECT_EQ(Top(), PopupType::PopupGameStart) << "nothing else fills it";
    }
}

TEST_F(PacksTest, APigThatIsBoughtIsNotSoldAgain) {
    At(On(2026, 5, 1), 12);
    Asked().store.delay = 1;
    // First the pop-up is closed and opened again while the purchase is pending, then the purchase
    // waits behind another one's goods. Both times the pop-up must be gone in the end, and the
    // 2000 gems are two pigs of 1000, each paid once.
    for (bool isCovered : {false, true}) {
        SetPig(5, 1000);
        if (isCovered) Sell("shop_gold_1", "", RewardShow{}); // its goods come first
        auto pig = Open<PopupPiggyBank>(PopupType::PopupPiggyBank);
        pig->PressBuyButton();
        if (!isCovered) {
            pig->PressClose();
            pig = Open<PopupPiggyBank>(PopupType::PopupPiggyBank);
        }
        Run(3);
        EXPECT_FALSE(pig);
    }
    EXPECT_EQ(Player().gemCount, 2000);
}

TEST_F(PacksTest, APigThatIsBoughtJustAfterItsLastTimeStays) {
    At(On(2026, 5, 1), 12);
    SetPig(1, 70);
    // One miss short of removal, as the sixth takes the pig away. That miss comes while the pop-up
    // is open, but at level 1 the gems stay, so the purchase still counts: it pays 70 and brings
    // the pig back with no misses.
    Pig().missingCount = 5;
    auto pig = Open<PopupPiggyBank>(PopupType::PopupPiggyBank);
    PiggyBankUtility::OnSmashMissed();
    pig->PressBuyButton();
    Run(1);
    EXPECT_EQ(Player().gemCount, 70);
    EXPECT_TRUE(PiggyBankUtility::Available());
    EXPECT_EQ(Pig().missingCount, 0);
}

TEST_F(PacksTest, ThePigsLevelsFollowWhatBecomesOfIt) {
    using namespace PiggyBankUtility;
    At(On(2026, 5, 1), 12);
    const struct {
        int level, gems;
        void (*happens)();
        int levelAfter, gemsAfter;
        // Seconds until the pig is available again; 86400 is one day.
        float rest;
    } cases[] = {{1, 63, OnSmashSucessful, 2, 0, 0},       {2, 200, OnSmashSucessful, 3, 0, 86400},
                 {3, 400, OnSmashSucessful, 4, 0, 172800}, {4, 500, OnSmashSucessful, 5, 0, 259200},
                 {5, 850, OnSmashSucessful, 5, 0, 86400},  {2, 200, OnSmashMissed, 2, 200, 0},
                 {3, 400, OnSmashMissed, 2, 0, 0},         {4, 500, OnSmashMissed, 2, 0, 0},
                 {5, 900, OnSmashMissed, 4, 650, 0}};
    for (const auto& c : cases) {
        SetPig(c.level, c.gems);
        c.happens();
        // Must not change the outcome once more, for instance by counting another miss.
        Initialize(); // the home shows it
        EXPECT_EQ(Pig().level, c.levelAfter) << c.level;
        EXPECT_EQ(Pig().gemCount, c.gemsAfter) << c.level;
        EXPECT_NEAR(std::max(Get_RemainingTime_To_NextLevelCountDown(), 0.0f), c.rest, 1) << c.level;
        EXPECT_EQ(Available(), c.rest == 0) << c.level;
    }
    SetPig(5, 900);
    // The misses are set one short, so that OnSmashMissed brings them to the number named. After a
    // purchase, the second miss in a row leads from level 5 to 4 and the third to 2. The last case
    // makes no new purchase, and there the third leads only to 4. Nothing resets the pig between
    // the cases.
    for (const auto& [buys, misses, level] : {std::tuple(true, 2, 4), {true, 3, 2}, {false, 3, 4}}) {
        Pig().level = 5;
        if (buys) OnSmashSucessful();
        Pig().missingCount = misses - 1;
        OnSmashMissed();
        EXPECT_EQ(Pig().level, level) << misses << " missed";
    }
}

TEST_F(PacksTest, APigThatIsMissedSixTimesGoes) {
    At(On(2026, 5, 1), 12);
    SetPig(1, 80);
    for (int missed = 1; missed <= 6; missed++) {
        PiggyBankUtility::Initialize();
        EXPECT_TRUE(PiggyBankUtility::Available()) << missed;
        // The day to buy it ended an hour ago, so Initialize counts a miss and the pig rests. The
        // 12 hours added below bring it back for the next round, except after the sixth miss.
        SetNow(now.AddSeconds(86400 + 3600)); // in its cool-down
        PiggyBankUtility::Initialize();
        EXPECT_FALSE(PiggyBankUtility::Available());
        EXPECT_EQ(Pig().missingCount, missed);
        SetNow(now.AddSeconds(43200));
    }
    EXPECT_TRUE(Pig().removed);
}

TEST_F(PacksTest, ALevelsGemsDropIntoThePig) {
    At(On(2026, 5, 1), 12);
    const struct {
        int before, least, most;
        bool isFull;
    } cases[] = {{40, 48, 50, false}, {75, 80, 80, true}, {80, 80, 80, true}};
    for (const auto& c : cases) {
        SetPig(1, c.before);
        bool isOver = false;
        auto drop = Popup::PopupSystem::GetOpenBuilder()
                        .SetType(PopupType::PopupPiggyBankCollect)
                        .Open<PopupPiggyBankCollect>();
        drop->postAnimateHideEvent = [&] { isOver = true; };
        // Small steps let the checks fall close around the moment when closing is allowed, between
        // 2.95 and 3.15 seconds. The pop-up then goes by itself before 3.65. A level adds 8 to 10
        // gems here, and the pig stops at 80: from 75 it can't reach 83.
        Run(2.95, 0.05);
        EXPECT_FALSE(drop->CanClose());
        EXPECT_GE(Pig().gemCount, c.least);
        EXPECT_LE(Pig().gemCount, c.most);
        EXPECT_EQ(drop->look.gemText->GetText(), std::to_string(Pig().gemCount));
        EXPECT_EQ(drop->look.fullMessageText->object->IsActive(), c.isFull);
        Run(0.2, 0.05);
        EXPECT_TRUE(drop->CanClose());
        EXPECT_FALSE(isOver);
        Run(0.5, 0.05);
        EXPECT_TRUE(isOver);
    }
    // Shows that the gems were saved, not merely counted in memory.
    StartAgain();
    EXPECT_EQ(Pig().gemCount, 80);
}

} // namespace
