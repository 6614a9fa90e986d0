/*
 * Buys, refuses, delays and interrupts purchases in the shop's popups and checks what the player
 * ends up with. Most tests open a popup, press a button, let time run and then read the player,
 * the top popup or the events told. Two C library functions are replaced here, so that a test can
 * copy the game's folder before a file is put in place or pretend that the disk is full. Both
 * hooks are empty unless a test sets them, and a test that restarts with normal files has to clear
 * them first.
 */
#include <fcntl.h>
#include <filesystem>
#include <sys/syscall.h>
#include <unistd.h>

#include "core/player/membership.h"
#include "services/basics/outside_pages.h"
#include "shop/shop_fixture.h"
#include "shop/store/popup_follow.h"
#include "shop/store/popup_gem_store.h"
#include "shop/store/popup_get_more_gems.h"
#include "shop/store/popup_remove_ads.h"
#include "shop/store/popup_stamina_store.h"
#include "shop/store/popup_subscription.h"
#include "shop/store/popup_vip_message.h"
#include "shop/store/senior_member_manager.h"

namespace fs = std::filesystem;
using namespace game;
using Booster = ZVMatch3::BoosterType;

namespace {
std::function<void()> beforeWrite;             // every file is put in place by a rename
std::function<bool(const fs::path&)> hasSpace; // and reaches the disk by an fsync
} // namespace

// Takes the place of the C library's function for the whole program, hence the direct system call:
// calling rename here would end up in this function again. The hook runs before the move, so it
// sees the folder without the new file.
extern "C" int rename(const char* from, const char* to) {
    if (beforeWrite) beforeWrite();
    return int(syscall(SYS_renameat, AT_FDCWD, from, AT_FDCWD, to));
}

// Nothing is really flushed; success is simply reported. The hook is given the path behind the
// descriptor, and its refusal looks to the caller like a full disk: -1 with ENOSPC.
extern "C" int fsync(int file) {
    if (!hasSpace || hasSpace(fs::read_symlink("/proc/self/fd/" + std::to_string(file)))) return 0;
    errno = ENOSPC;
    return -1;
}

namespace {

struct StoresTest : ShopTest {
    static constexpr Booster boosters[] = {Booster::BombBooster, Booster::DiscoBooster,
                                           Booster::VerticalRocketBooster};
};

// Copies the folder before each rename during one purchase, then starts the game from every copy
// as if it had been killed at that moment. Copy 0 has none of the purchase's writes, copy 1 has
// the first, copy 2 has two, and the last entry is the finished folder itself.
TEST_F(StoresTest, TheFirstBundleIsCreditedOnceWhereverTheGameIsKilled) {
    const int64_t owned = Boosters(boosters[0]);
    auto shop = Open<PopupGemStore>(PopupType::PopupGemStore);
    std::vector<std::string> killed; // the files as they lay before each write
    beforeWrite = [&] {
        killed.push_back(folder + "-killed-" + std::to_string(killed.size()));
        // Leftovers of an earlier run would otherwise mix with the copy.
        fs::remove_all(killed.back());
        fs::copy(folder, killed.back(), fs::copy_options::recursive);
    };
    shop->look.items[0].buyButton->Press();
    Run(2);
    // The restarts below write files too and must not add copies.
    beforeWrite = nullptr;
    EXPECT_EQ(Player().gemCount, 1500);
    EXPECT_EQ(Top(), PopupType::PopupReward);
    EXPECT_FALSE(shop);
    killed.push_back(folder);
    // Without enough writes caught, the loop below would prove little.
    ASSERT_GT(killed.size(), 6u);

    const std::string own = folder;
    for (size_t i = 0; i < killed.size(); i++) {
        folder = killed[i];
        // With i = 1 just one write is done and nothing is owed yet; from i = 2 on the goods must
        // come, however early the game stopped.
        const bool isPaid = i >= 2; // first come the request and the payment
        SCOPED_TRACE(std::to_string(i) + " writes");
        // The first start may pay or write a part of what is owed, so the second one shows that
        // nothing is paid twice.
        StartAgain(0); // and is killed again
        StartAgain();
        EXPECT_EQ(Player().gemCount, isPaid ? 1500 : 0);
        for (Booster type : boosters) EXPECT_EQ(Boosters(type), owned + (isPaid ? 12 : 0));
        EXPECT_EQ(Told("\"tracking_position\":\"gem_store\""), isPaid);
        // The game has to be gone before its folder is removed.
        runner.reset();
        app.reset();
        if (folder != own) fs::remove_all(folder);
    }
    folder = own;
}

// The disk is full after so many writes, and free again before the player goes on.
TEST_F(StoresTest, WhatAFullDiskKeepsBackIsPaidOnceLater) {
    const int64_t owned = Boosters(boosters[0]);
    bool wasFull = true;
    int paid = 0;
    for (int space = 0; wasFull; space++) {
        SCOPED_TRACE("space for " + std::to_string(space));
        wasFull = false;
        // With space 2 the first two files pass and the later ones are refused. The store's own
        // file passes without using up any space, as the check for its name comes first.
        hasSpace = [&, left = space](const fs::path& file) mutable {
            if (file.filename() == "store.json.new" || left-- > 0) return true; // the store has its own
            return !(wasFull = true);
        };
        Sell("bundle_3", "shelf", RewardShow{});
        Run(2);
        hasSpace = nullptr;
        // Adding none changes no count; with the save after it, this is the player going on while
        // there is space again.
        PlayerInventory::Instance().Add(PowerupType::Hammer, 0);
        Model::Instance().Save();
        StartAgain();
        paid++;
        EXPECT_EQ(Player().gemCount, 1500 * paid);
        for (Booster type : boosters) EXPECT_EQ(Boosters(type), owned + 12 * paid);
        EXPECT_EQ(Told("\"tracking_id\":\"bundle_3\""), paid);
    }
    // The last round had space enough, so the disk was full at six different points at least.
    EXPECT_GT(paid, 6);
}

// The counter moves from 6 to 7 if the gift's turn is still on, and stays at 0 if it has been
// reset meanwhile. The gems are checked over both rounds together, since nothing takes them back
// in between.
TEST_F(StoresTest, ABoughtFreeGiftIsTakenWithItsOrder) {
    struct {
        int taken, after;
    } cases[] = {{6, 7}, {0, 0}}; // its turn; a later cycle has begun
    for (const auto& [taken, after] : cases) {
        Player().freeGemAdCounter = taken;
        IAPManager::Instance()->PurchaseButtonClick("free_gem_bundle_1", nullptr); // nobody waits for it
        Run(2);
        EXPECT_EQ(Player().freeGemAdCounter, after);
    }
    EXPECT_EQ(Player().gemCount, 100);
}

TEST_F(StoresTest, EveryPopupCanBeClosed) {
    using enum PopupType;
    for (PopupType type :
         {PopupGemStore, PopupGetMoreGems, PopupStaminaStore, PopupSubscription, PopupVIPMessage,
          PopupRemoveAds, PopupLikeFb, PopupSubYoutube, PopupStarterPack, PopupWeeklyPack, PopupMonthlyPack,
          PopupHalloween, PopupChristmasSale, PopupPiggyBank, PopupPiggyBankCollect}) {
        const auto popup = Open<Popup::PopupBase>(type);
        ASSERT_TRUE(popup) << int(type);
        if (type == PopupPiggyBankCollect) Run(3.2); // by itself
        // All buttons in the scene are searched, so this works for popups of any class. One that
        // has closed by itself leaves nothing to press.
        for (const auto& button : engine::FindAll<engine::ui::Button>())
            if (button->object->name == "close" || button->object->name == "ok") button->Press();
        Run(0.5);
        EXPECT_EQ(Top(), None) << int(type);
        EXPECT_FALSE(popup) << int(type) << " still keeps touches away";
    }
}

// A declined purchase leaves the 350 coins and the open shop as they were. The same item then
// brings 7000 coins, although its shop was closed while the store was still busy.
TEST_F(StoresTest, AFailedPurchaseChangesNothing) {
    auto shop = Open<PopupGemStore>(PopupType::PopupGemStore);
    Asked().store.outcome = PurchaseOutcome::Declined;
    shop->PurchaseButtonClick(3);
    Run(1);
    EXPECT_EQ(Player().cointCount, 350);
    ASSERT_EQ(Top(), PopupType::PopupGemStore);
    Asked().store.outcome = PurchaseOutcome::Bought;
    shop->PurchaseButtonClick(3);
    shop->PressClose(); // before the store answers
    Run(1);
    EXPECT_EQ(Player().cointCount, 7350);
    EXPECT_EQ(Top(), PopupType::PopupReward);
}

// The first offer is closed with its purchase under way and a second one is opened. The answer
// must still reach the first one's acceptEvent and must take the second one away.
TEST_F(StoresTest, AdsThatAreRemovedLateTakeTheirButtonAlong) {
    Asked().store.delay = 1;
    auto offer = Open<PopupRemoveAds>(PopupType::PopupRemoveAds);
    bool isButtonTold = false;
    offer->acceptEvent = [&](const std::any&) { isButtonTold = true; };
    offer->look.accept->Press();
    offer->PressClose(); // before the store answers
    offer = Open<PopupRemoveAds>(PopupType::PopupRemoveAds);
    Run(2);
    EXPECT_TRUE(Player().noAds);
    EXPECT_TRUE(isButtonTold);
    EXPECT_FALSE(offer) << "or it could be paid for again";
}

// The order is placed in one run and arrives in the next, where Start has set the outcome back to
// Bought. The offer is opened before the order arrives, so its button is still there to be pressed
// afterwards.
TEST_F(StoresTest, AdsThatAnEarlierOrderRemovesAreNotSoldAgain) {
    Asked().store.outcome = PurchaseOutcome::Late;
    Open<PopupRemoveAds>(PopupType::PopupRemoveAds)->PressBuyButton();
    Run(1);
    StartAgain(0);
    const auto offer = Open<PopupRemoveAds>(PopupType::PopupRemoveAds);
    Run(2);
    ASSERT_TRUE(Player().noAds);
    offer->PressBuyButton();
    // The press must close the offer without sending the store a second request.
    EXPECT_FALSE(IAPManager::Instance()->IsAsked(PopupRemoveAds::productId));
    Run(1);
    EXPECT_FALSE(offer);
}

// Unlike the bundle, which closes the shop and opens a reward popup, a plain gem pack leaves the
// shop open and counts up to 150 there.
TEST_F(StoresTest, GemsAloneFlyToTheirCounter) {
    auto shop = Open<PopupGetMoreGems>(PopupType::PopupGetMoreGems);
    shop->look.gemPack[0].buyButton->Press();
    Run(3);
    ASSERT_TRUE(shop);
    EXPECT_EQ(shop->look.gemCountText->GetText(), "150");
}

// A refill costs 50 gems. With 50 the lives go from 3 to 5 and no gems are left; with 49 nothing
// changes but the gem store opens; with 5 lives nothing is sold. The case with a membership time
// fills up to 6.
TEST_F(StoresTest, LivesAreRefilledForGems) {
    const struct {
        int lives, gems;
        int livesAfter, gemsAfter;
        PopupType top;
        const char* memberSince = "";
    } cases[] = {{3, 50, 5, 0, PopupType::None},
                 {3, 49, 3, 49, PopupType::PopupGemStore},
                 {5, 90, 5, 90, PopupType::PopupStaminaStore},
                 {0, 50, 6, 0, PopupType::None, "2026-01-01 12:00:00"}};
    for (const auto& c : cases) {
        Player().isSeniorMember = true;
        Player().subSeniorMemberTime = c.memberSince;
        // Comes after the membership fields and before the lives, as the limit differs for a
        // member.
        SetLimitsOf(Player());
        Player().stamina.count = c.lives;
        // Counting from now on, no life can grow back by itself during the case.
        Player().stamina.lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
        Player().gemCount = c.gems;
        auto shop = Open<PopupStaminaStore>(PopupType::PopupStaminaStore);
        shop->look.refill->onClick();
        Run(0.5);
        EXPECT_EQ(Player().stamina.count, c.livesAfter);
        EXPECT_EQ(Player().gemCount, c.gemsAfter);
        EXPECT_EQ(Top(), c.top);
        // What one case leaves open would otherwise be on top in the next.
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    }
}

TEST_F(StoresTest, AnAdBringsALifeWhateverBecomesOfItsStore) {
    hasAds = true;
    // The setting is read in Start, so the game has to start anew for ads to be there.
    StartAgain();
    Player().stamina.count = 2;
    Player().stamina.lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
    for (int lives : {3, 4}) {
        auto shop = Open<PopupStaminaStore>(PopupType::PopupStaminaStore);
        shop->look.lifeByAd->Press();
        // In the second round the popup is gone before the ad ends, and the life has to arrive all
        // the same: 2 lives become 3, then 4.
        if (lives == 4) Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
        Run(0.3);
        ClosePanel(1); // it was watched
        EXPECT_EQ(Player().stamina.count, lives);
        Run(3);
        EXPECT_FALSE(shop);
    }
}

// A life takes 30 minutes. After 31 minutes there are 4 lives and the next one is a minute under
// way, so the clock shows 29. Another 30 minutes make 61, which brings the fifth life and the word
// Full.
TEST_F(StoresTest, TheLivesStoreCountsDownAndReadsTheClockAgain) {
    Player().stamina.count = 3;
    Player().stamina.lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
    auto shop = Open<PopupStaminaStore>(PopupType::PopupStaminaStore);
    EXPECT_EQ(shop->look.staminaTimeText->GetText().substr(0, 3), "30:");
    SetNow(DateTimeUtility::GetNow().AddSeconds(1860));
    // Returning from a pause must refresh the texts at once, as no time is run before they are
    // read.
    app->Pause(true);
    app->Pause(false);
    EXPECT_EQ(shop->look.staminaCountText->GetText(), "4");
    EXPECT_EQ(shop->look.staminaTimeText->GetText().substr(0, 3), "29:");
    SetNow(DateTimeUtility::GetNow().AddSeconds(1800));
    // This time there is no pause: the popup has to notice by itself within about a second.
    Run(1.1);
    EXPECT_EQ(shop->look.staminaTimeText->GetText(), "Full");
    EXPECT_FALSE(shop->look.lifeByAd->object->IsActive()) << "an ad for nothing";
}

// Buys a membership from an offer that is closed before the answer, with a second offer open when
// it comes. The welcome adds 2000 coins to the 350 and 1500 gems, fills the lives from 3 to 6 and
// sets the spin count to 0.
TEST_F(StoresTest, ANewMemberHasSixLivesForGood) {
    Player().stamina.count = 3;
    Player().freeSpinCount = 1;
    Player().noAds = true;
    Asked().store.delay = 1;
    auto offer = Open<PopupSubscription>(PopupType::PopupSubscription);
    offer->BuyButtonPress();
    offer->PressClose(); // before the store answers
    offer = Open<PopupSubscription>(PopupType::PopupSubscription);
    Run(2);
    EXPECT_FALSE(offer);
    EXPECT_EQ(Player().stamina.count, 6);
    EXPECT_EQ(Player().freeSpinCount, 0);
    EXPECT_EQ(Player().cointCount, 2350);
    EXPECT_EQ(Player().gemCount, 1500);
    // Ads were off before the purchase, and that has to be remembered for the day the membership
    // ends.
    EXPECT_TRUE(Player().alreadyNoAds);
    const auto welcome = dynamic_cast<PopupReward*>(Popup::PopupSystem::Instance()->TopPopup().Get());
    ASSERT_TRUE(welcome);
    EXPECT_EQ(welcome->currencyRewards.size(), 2u);
    EXPECT_TRUE(welcome->playRewards.empty()) << "it names what isn't paid";
    // The six lives must survive loading, with no countdown running.
    StartAgain();
    EXPECT_EQ(Player().stamina.GetRemainingTime(), 0);
    EXPECT_EQ(Player().stamina.count, 6);
    EXPECT_EQ(PlayerData::MaxFreeSpinCount(), 3);

    offer = Open<PopupSubscription>(PopupType::PopupSubscription);
    offer->BuyButtonPress(); // is a member already
    Run(1);
    EXPECT_EQ(Player().gemCount, 1500);
}

// What else removed the ads does so for good.
TEST_F(StoresTest, AMembershipEndsOnceTheStoreNamesItNoLonger) {
    Sell("vip_member", "test", RewardShow{});
    Run(1);
    for (bool hasPack : {false, true}) {
        if (hasPack) Sell("weekly_pack", "test", RewardShow{});
        Run(1);
        // Read after the pack is paid, so that only a second welcome could change it.
        const int gems = Player().gemCount;
        Model::Instance().Save();
        fs::remove(folder + "/store.json"); // it was cancelled
        StartAgain(0);                      // the store hasn't answered yet
        EXPECT_TRUE(SeniorMemberManager::Instance().isSeniorMember());
        Run(2);
        EXPECT_FALSE(SeniorMemberManager::Instance().isSeniorMember());
        EXPECT_EQ(PlayerData::MaxStaminaCount(), 5);
        EXPECT_EQ(Player().noAds, hasPack);

        auto offer = Open<PopupSubscription>(PopupType::PopupSubscription);
        for (const auto& text : offer->object->AllInChildren<engine::ui::Text>())
            EXPECT_NE(text->GetText(), "1500") << "it promises the welcome again";
        offer->BuyButtonPress();
        Run(1);
        EXPECT_TRUE(SeniorMemberManager::Instance().isSeniorMember());
        EXPECT_EQ(Player().gemCount, gems) << "the welcome comes once";
        EXPECT_EQ(Top(), PopupType::PopupVIPMessage);
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    }
}

// Restoring turns the ads off and ending puts back what was there before, be it false or true.
TEST_F(StoresTest, WhoHadNoAdsBeforeARestoredMembershipHasNoneAfterIt) {
    for (bool hadNone : {false, true}) {
        Player().noAds = hadNone;
        SeniorMemberManager::Instance().Restore();
        EXPECT_TRUE(Player().noAds);
        SeniorMemberManager::Instance().End();
        EXPECT_EQ(Player().noAds, hadNone);
    }
}

// The subscription opens over the gem store and its welcome is collected there. The counter of the
// shop underneath must show the 1500 gems too, though it sold none of them.
TEST_F(StoresTest, TheShopHearsOfGemsThatComeOverIt) {
    auto shop = Open<PopupGemStore>(PopupType::PopupGemStore);
    shop->look.membership->Press();
    Run(0.5);
    engine::Find<PopupSubscription>()->look.buyButton->Press();
    Run(1);
    dynamic_cast<PopupReward&>(*Popup::PopupSystem::Instance()->TopPopup()).PlayCollectItems();
    Run(2);
    EXPECT_EQ(shop->look.gemCountText->GetText(), "1500");
}

TEST_F(StoresTest, AMembersMessageStaysUntilItsCharacterIsThere) {
    auto message = Open<PopupVIPMessage>(PopupType::PopupVIPMessage);
    Run(0.1);
    const auto place = message->look.stand;
    const engine::Vec2 rest = place->AnchoredPosition();
    message->Show(); // comes back from behind another one, and again while it still slides
    Run(0.2);
    message->Show();
    Run(0.4);
    EXPECT_FALSE(message->CanClose());
    Run(0.2);
    EXPECT_TRUE(message->CanClose());
    // A slide that took its halfway position for the resting place would end up somewhere else.
    EXPECT_EQ(place->AnchoredPosition(), rest);
}

// The store names it as bought for good while its goods are still owed.
TEST_F(StoresTest, AMembersWelcomeOutlivesAStartWithoutSpace) {
    hasSpace = [](const fs::path& file) { return file.filename() != "playerdata.txt.new"; };
    Sell("vip_member", "test", RewardShow{});
    Run(2);
    StartAgain();
    EXPECT_EQ(Player().gemCount, 0);
    hasSpace = nullptr;
    Model::Instance().Save();
    StartAgain();
    EXPECT_TRUE(SeniorMemberManager::Instance().isSeniorMember());
    EXPECT_EQ(Player().gemCount, 1500);
    EXPECT_EQ(Player().cointCount, 2350);
}

// Deletes the player's files but keeps the store's. The permanent effects return, no ads and a
// member's 6 lives, while the gems stay at 0 because the welcome isn't paid a second time.
TEST_F(StoresTest, WhatIsBoughtForGoodComesBackWithoutGoods) {
    for (const std::string id : {"no_ads", "vip_member"}) {
        Sell(id, "test", RewardShow{});
        Run(1);
        // The game is shut down first, so that it can't write the files again once they are
        // deleted.
        runner.reset();
        app.reset();
        for (const auto& file : fs::directory_iterator(folder)) // a new installation
            if (file.path().filename().string().starts_with("playerdata")) fs::remove(file);
        StartAgain();
        const bool isMember = id == "vip_member";
        EXPECT_TRUE(Player().noAds);
        EXPECT_EQ(SeniorMemberManager::Instance().isSeniorMember(), isMember);
        EXPECT_EQ(PlayerData::MaxStaminaCount(), isMember ? 6 : 5);
        EXPECT_EQ(Player().gemCount, 0);
    }
    // A restored member still gets the daily gifts.
    SetNow(DateTimeUtility::GetNow().AddDays(1));
    EXPECT_TRUE(SeniorMemberManager::Instance().isGiftReady());
}

// A gift is 50 gems, once per calendar day. A minute past midnight brings 1550 and half a minute
// later nothing more; coming back on the third day brings one gift, not one for each day missed.
// After the clock has gone back five days there is one gift for that day, and none a minute later.
TEST_F(StoresTest, AMembersGiftComesEveryDay) {
    Sell("vip_member", "test", RewardShow{});
    Run(1);
    auto& members = SeniorMemberManager::Instance();
    const DateTime bought = DateTimeUtility::GetNow();
    const struct {
        DateTime at;
        int gems;
    } days[] = {{bought.AddSeconds(3600), 1500},
                {bought.Midnight().AddDays(1).AddSeconds(60), 1550}, // from the start of its day
                {bought.Midnight().AddDays(1).AddSeconds(90), 1550},
                {bought.AddDays(3), 1600},
                {bought.AddDays(-5), 1650}, // a clock that went wrong is put right
                {bought.AddDays(-5).AddSeconds(60), 1650}};
    Player().freeSpinCount = 3;
    for (const auto& [at, gems] : days) {
        SetNow(at);
        members.ApplySeniorMemberGift();
        EXPECT_EQ(Player().gemCount, gems) << at.Text();
    }
    EXPECT_EQ(Player().freeSpinCount, 0);
}

// Going away and coming back before the button is pressed pays nothing. After it the first return
// pays 500 coins, and the second one must not pay again.
TEST_F(StoresTest, WhoFollowsAPageIsPaidOnReturn) {
    const struct {
        PopupType popup;
        const std::string& page;
        bool PlayerData::* isDone;
        bool isPaused; // no desktop's browser does that
    } offers[] = {{PopupType::PopupLikeFb, OutsidePages::SocialPage, &PlayerData::fbLiked, true},
                  {PopupType::PopupSubYoutube, OutsidePages::VideoChannel, &PlayerData::ytSub, false}};
    for (const auto& [popup, page, isDone, isPaused] : offers) {
        // Goes away and returns, by way of the background for one offer and by the window's focus
        // for the other, since both have to count as a return.
        const auto leave = [&, isPaused = isPaused] {
            for (bool isAway : {true, false})
                isPaused ? runner->SetInBackground(isAway) : app->Focus(!isAway);
            Run(0.5);
        };
        const int coins = Player().cointCount;
        auto offer = Open<PopupFollow>(popup);
        leave();
        EXPECT_EQ(Player().cointCount, coins);
        offer->look.accept->Press();
        Run(1.1); // the network's app would have opened by then
        EXPECT_TRUE(engine::ReadText(folder + "/opened.txt").value_or("").ends_with(page + "\n")) << page;
        for (int i = 0; i < 2; i++) {
            leave();
            EXPECT_EQ(Player().cointCount, coins + 500);
        }
        EXPECT_TRUE(Player().*isDone);
        EXPECT_FALSE(offer);
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    }
}

} // namespace
