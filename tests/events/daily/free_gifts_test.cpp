/*
 * Walks along the shelf of free gifts, which shows four at a time and lets only the front one be
 * taken: for nothing, for an ad or for money. Two saved fields steer it, the counter that picks
 * the front gift on opening and the time at which the cycle ends. The tests set them directly,
 * then check the shelf by Shown() and move it on by Take(). Several let an ad or a purchase finish
 * only after the cycle or the pop-up it began in has ended.
 */
#include "engine/motion/tween.h"
#include "events/daily/free_gifts.h"
#include "events/daily/popup_free_gem_ads.h"
#include "events/events_fixture.h"
#include "shop/store/sales.h"

using namespace game;

namespace {

struct FreeGiftsTest : EventsTest {
    FreeGiftsTest() { IAPManager::Instance()->SetSeller({.credit = CreditOrder}); }
    auto Open() { return EventsTest::Open<PopupFreeGemAds>(PopupType::PopupFreeGemAds); }
    // The numbers of the gifts to be seen, the current one first.
    static std::vector<int> Shown(const PopupFreeGemAds& popup) {
        std::vector<int> shown;
        for (const auto& gift : popup.freeGemAdRewards)
            if (gift.place->IsActive()) shown.push_back(gift.data->idPack);
        return shown;
    }
    static void Press(const PopupFreeGemAds& popup) { popup.freeGemAdRewards[0].card.buttonPack->Press(); }
    void Take(const PopupFreeGemAds& popup) {
        // The kind of the gift decides what follows the press: an ad has to be watched, a purchase
        // needs a second for the store's answer, and a free one goes straight to its reward.
        Press(popup);
        if (popup.freeGemAdRewards[0].data->type == FreeGemType::Ad) Watch();
        if (popup.freeGemAdRewards[0].data->type == FreeGemType::IAP) Run(1);
        CollectReward();
        Run(3); // another ad is loaded
    }
};
using testing::ElementsAre;

TEST_F(FreeGiftsTest, OneAfterTheOtherAndAgainAfterTheNinth) {
    Asked().store.outcome = PurchaseOutcome::Bought;
    Player().cointCount = 0;
    auto popup = Open();
    EXPECT_THAT(Shown(*popup), ElementsAre(1, 2, 3, 4));
    Take(*popup);
    EXPECT_EQ(Player().cointCount, 100);
    EXPECT_THAT(Shown(*popup), ElementsAre(2, 3, 4, 5));
    for (int taken = 2; taken <= 9; taken++) {
        Take(*popup);
        // The ninth gift brings the saved counter back to 0, as 9 % 9.
        EXPECT_EQ(Player().freeGemAdCounter, taken % 9);
    }
    EXPECT_EQ(Player().cointCount, 1400);
    EXPECT_GT(Told("\"free_gift_ad_2\""), 0);
    // The open shelf goes on to gift 10 although the counter is back at 0. The tenth take sets it
    // to 1, so reopening starts at gift 2 while the old shelf stood at 11.
    EXPECT_THAT(Shown(*popup), ElementsAre(10, 11, 12, 1));
    Take(*popup);
    EXPECT_THAT(Shown(*popup), ElementsAre(11, 12, 1, 2));
    popup->look.close->Press();
    Run(1);
    EXPECT_THAT(Shown(*Open()), ElementsAre(2, 3, 4, 5));
}

TEST_F(FreeGiftsTest, TheOneThatCanBeTakenRocks) {
    auto popup = Open();
    for (int taken = 0; taken < 2; taken++) {
        const auto angleOf = [&](size_t gift) {
            return popup->freeGemAdRewards[gift].card.icon->object->LocalEuler().z;
        };
        const float before = angleOf(0);
        // Rocking means that the angle differs between two moments. The second round shows that it
        // passes on to the gift that has moved to the front.
        Run(0.3);
        EXPECT_NE(angleOf(0), before);
        EXPECT_EQ(angleOf(1), 0);
        Take(*popup);
    }
}

TEST_F(FreeGiftsTest, AllCanBeTakenTwiceInOneOpening) {
    Asked().store.outcome = PurchaseOutcome::Bought;
    auto popup = Open();
    // Twelve gifts and then seven of the next round. A plain count would end at 19 % 9 = 1 and
    // reopen at gift 2; the shelf reopens at 8, so the counter follows the number of the gift
    // taken.
    for (int taken = 0; taken < 12 + 7; taken++) Take(*popup); // the last one is bought
    EXPECT_THAT(Shown(*popup), ElementsAre(8, 9, 10, 11));
    popup->look.close->Press();
    Run(1);
    EXPECT_THAT(Shown(*Open()), ElementsAre(8, 9, 10, 11));
}

TEST_F(FreeGiftsTest, ACycleLastsADayFromTheFirstLook) {
    // The first opening starts the day. After 23 hours the counter still holds, and two more hours
    // make 25, past its end.
    Open();
    Player().freeGemAdCounter = 3;
    Pass(23 * 3600);
    auto popup = Open();
    EXPECT_THAT(Shown(*popup), ElementsAre(4, 5, 6, 7));
    Pass(2 * 3600);
    const int before = Player().freeGemAdCounter;
    Press(*popup);
    EXPECT_EQ(Player().freeGemAdCounter, before) << "it has run out while one looks";
    // Coming back to the app is what refreshes the open shelf; the press before it took nothing.
    SleepUntil(now.AddSeconds(60));
    EXPECT_THAT(Shown(*popup), ElementsAre(1, 2, 3, 4));
    Take(*popup);
    EXPECT_THAT(Shown(*popup), ElementsAre(2, 3, 4, 5));
}

TEST_F(FreeGiftsTest, OneThatIsPaidForAfterItsCycleLeavesTheNewOnesAlone) {
    Player().nextFreeGemAdTime = now.AddSeconds(60).Text();
    // Counter 6 puts gift 7 in front, which costs money.
    Player().freeGemAdCounter = 6;
    Player().gemCount = 0;
    auto popup = Open();
    EXPECT_THAT(Shown(*popup), ElementsAre(7, 8, 9, 10));
    EXPECT_EQ(popup->freeGemAdRewards[0].card.price->GetText(), "$ 0.99");
    Press(*popup);
    Run(0.2);
    ASSERT_TRUE(IsPanelOpen());
    // The cycle ends while the store's panel is still open. The purchase confirmed after that pays
    // its 50 gems but must not move the new cycle on from gift 1.
    SleepUntil(now.AddSeconds(60));
    ClosePanel(1);
    CollectReward();
    EXPECT_EQ(Player().gemCount, 50);
    EXPECT_THAT(Shown(*popup), ElementsAre(1, 2, 3, 4));
}

TEST_F(FreeGiftsTest, OneThatIsPaidForLateLeavesTheShelfThatIsOpenByThen) {
    // The store answers after a second, when the first pop-up is closed and a second one shows the
    // same gift 7. That one has to move on to 8.
    Asked().store = {.delay = 1, .outcome = PurchaseOutcome::Bought};
    Player().nextFreeGemAdTime = now.AddSeconds(3600).Text();
    Player().freeGemAdCounter = 6;
    const auto first = Open();
    Press(*first);
    first->look.close->Press();
    const auto popup = Open();
    Run(2);
    CollectReward();
    Run(1);
    EXPECT_THAT(Shown(*popup), ElementsAre(8, 9, 10, 11));
}

TEST_F(FreeGiftsTest, AnAdClosedEarlyKeepsNobody) {
    // Still ahead of the fixture's clock, so opening starts no new cycle and the counter of 2
    // stays.
    Player().nextFreeGemAdTime = "2026-03-11 10:00:00";
    Player().freeGemAdCounter = 2;
    Player().gemCount = 0;
    auto popup = Open();
    Press(*popup);
    Watch(false);
    EXPECT_EQ(Player().freeGemAdCounter, 2);
    EXPECT_TRUE(popup->CanClose());
    Run(3);
    Press(*popup);
    popup->look.close->Press(); // it has gone before the ad pays
    Run(1);
    // The ad outlives its pop-up, and still both pays the gems and moves the counter.
    Watch();
    EXPECT_FALSE(popup);
    EXPECT_EQ(Player().gemCount, 10);
    EXPECT_EQ(Player().freeGemAdCounter, 3);
}

TEST_F(FreeGiftsTest, NoAnimationOfOthersEndsWithAPopup) {
    Player().collector.isIntroduce = true;
    // Runs for a minute on the object of the pop-up system. The loop takes only about five
    // seconds, so if it has stopped, a closing pop-up has stopped it.
    const auto others = engine::Scale(Popup::PopupSystem::Instance()->object, 1, 60);
    for (PopupType type : {PopupType::PopupFreeGemAds, PopupType::PopupCollector}) {
        EventsTest::Open<Popup::PopupBase>(type);
        Run(1);
        Popup::PopupSystem::Instance()->ClosePopup();
        Run(1);
        EXPECT_EQ(Top(), PopupType::None);
        EXPECT_TRUE(others.IsRunning()) << int(type);
    }
}

TEST_F(FreeGiftsTest, OpensWithAnyStoredCounter) {
    // Playing keeps the counter from 0 to 8; these lie below, just past the twelve gifts and far
    // beyond.
    for (int counter : {-5, 12, 1000}) {
        Player().freeGemAdCounter = counter;
        Open();
        Run(1);
        EXPECT_EQ(Top(), PopupType::PopupFreeGemAds) << counter;
        Popup::PopupSystem::Instance()->ClosePopup();
        Run(1);
    }
}

} // namespace
