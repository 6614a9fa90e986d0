/*
 * Covers the wheel from the arithmetic of its turn to the ways of paying for one: the day's free
 * spin, a membership, gems and ads. The prize is drawn and saved at the press and the turn only
 * shows it, so most tests compare Worth() right after the press and use the clock for what appears
 * on screen. Writing freeSpinCount and lastSpinTime marks today's free spin as used, which brings
 * up the paid offers.
 */
#include "core/inventory/player_inventory.h"
#include "events/daily/popup_spin.h"
#include "events/daily/spin.h"
#include "events/events_fixture.h"
#include "shop/store/senior_member_manager.h"

using namespace game;
using enum RewardType;

namespace {

struct SpinTest : EventsTest {
    auto Open(double seconds = 0.5) { return EventsTest::Open<PopupSpin>(PopupType::PopupSpin, seconds); }
    // What the player has that the wheel can change.
    int64_t Worth() const {
        auto& inventory = PlayerInventory::Instance();
        int64_t boosters = 0;
        for (auto type : {PowerupType::Hammer, PowerupType::PowerHammer})
            boosters += inventory.OwnedCount(type);
        for (int type = 0; type < 3; type++) boosters += inventory.OwnedCount(ZVMatch3::BoosterType(type));
        // Packs all into one number, so that one comparison sees any change: 2 boosters, 20 gems
        // and 500 coins give 2,200,500. The parts stay apart while there are fewer than 100 gems
        // and 10,000 coins.
        return boosters * 1'000'000 + Player().gemCount * 10'000 + Player().cointCount;
    }
};

TEST_F(SpinTest, TurnsTwelveTimesAndOnToWhatWasDrawn) {
    // From 300 on to 10 is 70 degrees, and twelve full turns are 4320, together 4390.
    const auto turn = PopupSpin::Turn::To(10, 300);
    EXPECT_EQ(turn.totalRotation, 4390);
    EXPECT_EQ(SpinUtility::PrizeAt(10).count, 5);
    EXPECT_EQ(SpinUtility::PrizeAt(10).type, CurrencyGem);
    EXPECT_EQ(SpinUtility::PrizeAt(359).count, 500);
    float last = turn.AngleAt(0);
    EXPECT_EQ(last, 300);
    // Samples the nine seconds of the turn to show that the wheel never runs backwards.
    for (float time = 0.1f; time < 9; time += 0.1f) {
        EXPECT_GE(turn.AngleAt(time), last);
        last = turn.AngleAt(time);
    }
    EXPECT_FALSE(turn.HasEnded(8));
    EXPECT_TRUE(turn.HasEnded(9));
}

TEST_F(SpinTest, StopsOnAPetalAndNotBetweenTwo) {
    // A petal is 45 degrees wide with its middle at 22.5. Within 16 of that, whole degrees run
    // from 7 to 38, so at least 7 remain to either edge.
    for (int i = 0; i < 100; i++) EXPECT_NEAR(SpinUtility::Draw() % 45, 22.5, 16);
}

TEST_F(SpinTest, AFreeSpinADayIsPaidOnceThoughTheGameIsKilled) {
    EXPECT_TRUE(SpinUtility::SpinAvailable());
    const int64_t before = Worth();
    Open()->look.spin->Press();
    const int64_t after = Worth();
    EXPECT_GT(after, before);
    Run(1);
    // Starts again without saving first. Both the prize and the used spin must have been stored at
    // the press, or a killed game would lose the one or give the other back.
    BeginAgain(); // killed while it turns
    EXPECT_EQ(Worth(), after);
    EXPECT_FALSE(SpinUtility::SpinAvailable());
    SetNow(DateTime::On(2026, 3, 11));
    EXPECT_TRUE(SpinUtility::SpinAvailable());

    auto popup = Open(0.1); // it is still growing
    popup->look.spin->Press();
    Run(4);
    Popup::PopupSystem::Instance()->ClosePopup();
    EXPECT_EQ(Top(), PopupType::PopupSpin) << "it can't be closed while it turns";
    EXPECT_FALSE(popup->look.close->interactable);
    // With the four seconds before, this passes the nine of the turn; the wheel then closes itself
    // and leaves the reward.
    Run(6);
    EXPECT_EQ(Top(), PopupType::PopupReward);
    EXPECT_FALSE(popup);
    CollectReward();
    EXPECT_EQ(Top(), PopupType::None);
}

TEST_F(SpinTest, HasANewFreeSpinForWhoComesBackToIt) {
    Player().freeSpinCount = 1;
    Player().lastSpinTime = DateTimeUtility::GetNow().Text();
    auto popup = Open();
    EXPECT_FALSE(popup->look.spin->object->IsActive());
    // From noon to midnight are twelve hours, less the half second of opening.
    EXPECT_EQ(popup->countdown->text->GetText().substr(0, 5), "11:59");
    SleepUntil(DateTime::On(2026, 3, 11, 9));
    EXPECT_TRUE(popup->look.spin->object->IsActive());
    popup->look.close->Press();
    Run(0.5);
    EXPECT_FALSE(popup);
}

TEST_F(SpinTest, HasThoseOfAMembershipThatWasBoughtOverIt) {
    Player().freeSpinCount = 1;
    Player().lastSpinTime = DateTimeUtility::GetNow().Text();
    auto popup = Open();
    Popup::Open(PopupType::PopupIntroduceCollector, {.current = Popup::CurrentPopupBehaviour::KeepShowing});
    // Bought while another pop-up covers the wheel. The free spins it brings must show although
    // today's own is used.
    SeniorMemberManager::Instance().SubscriptionSuccess();
    Run(1);
    Popup::PopupSystem::Instance()->ClosePopup();
    EXPECT_TRUE(popup->look.spin->object->IsActive());
}

TEST_F(SpinTest, GemsBuyOneSpinAtATime) {
    Player().freeSpinCount = 1;
    Player().lastSpinTime = DateTimeUtility::GetNow().Text();
    // One gem short of the price of 20.
    Player().gemCount = 19;
    auto popup = Open();
    EXPECT_TRUE(popup->look.cooldownPopup->object->IsActive());
    const int64_t before = Worth();
    popup->look.spinForGems->Press();
    EXPECT_EQ(Worth(), before) << "too few gems";

    popup = Open();
    Player().gemCount = 20;
    popup->ButtonSpinGem();
    const int64_t after = Worth();
    // Raising the gems from 19 to 20 added 10,000 to the worth, so before + 10'000 is what an
    // unspent 20 would give.
    EXPECT_NE(after, before + 10'000);
    EXPECT_THAT(Player().gemCount, testing::AnyOf(0, 5, 50)) << "what it has won, if it was gems";
    // Called directly, past the buttons: during a turn each way to start another has to refuse by
    // itself, without a payment, a prize or an ad.
    popup->ButtonSpinGem();
    popup->ButtonSpinAds();
    popup->StartSpin();
    Run(1);
    EXPECT_FALSE(IsPanelOpen());
    EXPECT_EQ(Worth(), after);
}

TEST_F(SpinTest, AnAdBuysOneEveryFourHours) {
    Player().freeSpinCount = 1;
    Player().lastSpinTime = DateTimeUtility::GetNow().Text();
    auto popup = Open();
    const int64_t before = Worth();
    popup->look.spinAdsButton->Press();
    Watch(false);
    EXPECT_EQ(Worth(), before);
    Run(3);
    popup->look.spinAdsButton->Press();
    Watch();
    EXPECT_GT(Worth(), before);
    EXPECT_NEAR(SpinUtility::GetRemainingFreeSpinAdsDuration(), 4 * 3600, 2);
    Run(10);
    CollectReward();
    EXPECT_FALSE(Open()->look.spinAdsButton->object->IsActive());
    // The first step puts the clock a day before the ad, where plain subtraction would ask for
    // about 28 hours more. The second lands 29 - 24 = 5 hours after it, past the four.
    for (int hours : {-24, 29}) { // a clock that was set back keeps nobody waiting
        Pass(hours * 3600);
        EXPECT_EQ(SpinUtility::GetRemainingFreeSpinAdsDuration(), 0);
    }
}

TEST_F(SpinTest, OtherPopupsMayCoverTheWheel) {
    using enum Popup::CurrentPopupBehaviour;
    const auto cover = [](Popup::CurrentPopupBehaviour behaviour) {
        Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupIntroduceCollector)
            .SetCurrentPopupBehaviour(behaviour)
            .Open();
    };
    Player().gemCount = 20;
    auto popup = Open();
    popup->look.spinForGems->Press();
    Run(1);
    cover(KeepShowing);
    // The turn ends while the wheel is covered. It must then stay open and offer its next spin,
    // instead of closing as it does when it lies on top.
    Run(10);
    CollectReward();
    ASSERT_TRUE(popup);
    Popup::PopupSystem::Instance()->ClosePopup();
    Run(1);
    EXPECT_TRUE(popup->look.spinForGems->object->IsActive());
    EXPECT_TRUE(popup->CanClose());

    popup->look.spinAdsButton->Press();
    // The wheel is hidden while its ad is still running, so it can't show a turn; the prize has to
    // come up at once.
    cover(HideTemporary);
    Run(1);
    Watch();
    EXPECT_EQ(Top(), PopupType::PopupReward);
}

} // namespace
