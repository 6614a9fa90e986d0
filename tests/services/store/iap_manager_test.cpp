/*
 * Plays purchases against a scripted store and checks that a paid order is credited once, whatever
 * the timing, the outcome or a restart in between. A test sets the store's answers in
 * Asked().store, starts the game, buys, and lets the answers arrive with Run. The seller's
 * callbacks write into lists that belong to the fixture, so the lists keep growing over
 * StartAgain, and a second payment would show as a second entry. Expectations therefore cover all
 * runs of a test, not just the last.
 */
#include "core/lasting_parts.h"
#include "core/popups/popup_lite_message.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "engine/files.h"
#include "services/press_on_panel.h"
#include "services/reports/tracker.h"
#include "services/services_fixture.h"
#include "services/store/iap_manager.h"

using namespace game;

namespace {

// Credits by writing the product's name down.
struct StoreTest : ServicesTest {
    StoreTest() { Asked().store.outcome = PurchaseOutcome::Bought; }

    void Start(double seconds = 1) {
        CustomLocalization::Load();
        MakeLastingParts();
        KW::Tracker::TrackerController::Instance();
        Store().SetSeller(
            {.credit =
                 [this](const StoreOrder& order, const std::function<void()>& also) {
                     // False tells the manager that nobody paid the order, so nothing is noted,
                     // also() isn't called and the order has to stay owed.
                     if (!knowsProducts) return false;
                     credited.push_back(order.ProductId());
                     also();
                     return true;
                 },
             .credited = [this](const StoreOrder& o) { told.push_back(o.ProductId() + " late"); },
             .restore = [this](const std::string& id) { restored.push_back(id); },
             .end = [this](const std::string& id) { ended.push_back(id); }});
        Run(seconds);
    }
    // Plays the app being closed and opened again. The store's settings are copied before
    // BeginAgain and put back before Start, so the new run meets the same store from its first
    // moment.
    void StartAgain(double seconds = 1) {
        const ServicesFile::Store store = Asked().store;
        BeginAgain();
        Asked().store = store;
        Start(seconds);
    }
    // Each answer becomes an entry in told, such as "gem1 bought" or "gem1 Declined". "Late" with
    // a capital is a failure reason; "late" comes from the seller, for an order credited without
    // its buyer's callback.
    void Buy(const std::string& id) {
        Store().PurchaseButtonClick(
            id, [this](const StoreOrder& order) { told.push_back(order.ProductId() + " bought"); },
            [this, id](PurchaseFailure why) { told.push_back(id + " " + std::string(engine::NameOf(why))); },
            "shelf");
    }
    static IAPManager& Store() { return *IAPManager::Instance(); }
    static std::string Toast() { return PopupUtility::GetPopupLiteMessage()->messageText->GetText(); }

    bool knowsProducts = true;
    std::vector<std::string> credited, told, restored, ended;
};

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(StoreTest, ThePlayerIsAskedByTheStore) {
    Asked().store.outcome = PurchaseOutcome::Asks;
    Start();
    for (bool isBought : {false, true}) {
        Buy("gem1");
        Run(0.1);
        ASSERT_TRUE(IsPanelOpen());
        PressOnPanel(isBought ? "buy" : "cancel");
        Run(1);
    }
    EXPECT_THAT(told, ElementsAre("gem1 Cancelled", "gem1 bought"));
    EXPECT_THAT(credited, ElementsAre("gem1"));
}

TEST_F(StoreTest, WhoLeavesTheStoresPanelAndComesBackSeesNoAd) {
    Asked().store.outcome = PurchaseOutcome::Asks;
    Start();
    LoadSceneManager::Instance()->currentSceneName = "home";
    StartServices();
    Run(3);
    // In the first pass the player returns to the store's own panel, and once that is closed no ad
    // may be left open. The second pass has no purchase under way, and there the ad must appear.
    for (bool isBuying : {true, false}) {
        if (isBuying) Buy("gem1");
        Run(0.1);
        runner->SetInBackground(true);
        runner->SetInBackground(false);
        if (isBuying) ClosePanel(true);
        Run(0.3);
        EXPECT_EQ(IsPanelOpen(), !isBuying);
    }
}

TEST_F(StoreTest, EveryFailureIsAnsweredAndPaysNothing) {
    Start(0);
    Buy("gem1"); // before the store has connected
    EXPECT_EQ(Toast(), "The purchase didn't go through.");
    Run(1);
    Buy("unheard_of");
    Asked().store.outcome = PurchaseOutcome::Declined;
    Buy("gem1");
    Run(1);
    EXPECT_THAT(told, ElementsAre("gem1 NotReady", "unheard_of ProductUnavailable", "gem1 Declined"));
    EXPECT_THAT(credited, IsEmpty());
    StartAgain(0);
    EXPECT_FALSE(Store().IsAsked("gem1"));
}

TEST_F(StoreTest, WhoseGameEndsWhileTheStoreAsksCanBuyAgain) {
    Asked().store.outcome = PurchaseOutcome::Asks;
    Start();
    Buy("gem1");
    for (double seconds : {1, 0}) { // also before the store answers, or without it
        StartAgain(seconds);
        EXPECT_FALSE(Store().IsAsked("gem1"));
    }
}

// Or never.
TEST_F(StoreTest, APurchaseThatIsAnsweredLateHoldsUpNoOther) {
    Start();
    // gem1 is due in 5 seconds, gem2 in 0.1, so after 1 second only gem2 has come. The second
    // click on gem1 is refused without disturbing the first, which is then credited once.
    Asked().store.delay = 5;
    Buy("gem1");
    Asked().store.delay = 0.1f;
    Buy("gem2");
    Run(1);
    EXPECT_THAT(told, ElementsAre("gem2 bought"));
    Buy("gem1");
    EXPECT_EQ(Toast(), "Your payment is under way. The goods will follow.");
    Run(5);
    EXPECT_THAT(told, ElementsAre("gem2 bought", "gem1 AlreadyBuying", "gem1 bought"));
    EXPECT_THAT(credited, ElementsAre("gem2", "gem1"));
}

// In a plane, say: phones keep the game open for days.
TEST_F(StoreTest, AStoreThatIsOutOfReachAsTheAppStartsSellsLater) {
    Asked().store.delay = -1;
    Start(15);
    Asked().store.delay = 0.1f;
    Run(10);
    Buy("gem1");
    Run(1);
    EXPECT_THAT(told, ElementsAre("gem1 bought"));
}

// Each try brings a list of purchases, as they were when the store was asked for it.
TEST_F(StoreTest, AStoreThatAnswersSeveralTriesPaysOnceAndEndsNoMembership) {
    Start();
    Asked().store.outcome = PurchaseOutcome::Late;
    Buy("gem1");
    Run(1);
    // With this delay, the list that comes at 45 s was asked for at 30 s and the one at 55 s at 40
    // s. vip_member is bought at 46 s, so the later list can't know it yet, and its absence there
    // must not end the membership.
    Asked().store.delay = 15;
    StartAgain(44); // one list comes after 45 s, the next after 55
    Asked().store = {.delay = 0.1f, .outcome = PurchaseOutcome::Bought};
    Run(2);
    ended.clear();
    Buy("vip_member");
    Run(20);
    EXPECT_THAT(ended, IsEmpty());
    StartAgain();
    EXPECT_THAT(credited, ElementsAre("gem1", "vip_member"));
}

TEST_F(StoreTest, WhatIsPaidLaterComesWithTheNextRun) {
    Start();
    Asked().store.outcome = PurchaseOutcome::Late;
    Buy("piggy_bank_3");
    Run(1);
    EXPECT_EQ(Toast(), "Your payment is under way. The goods will follow.");
    EXPECT_THAT(told, ElementsAre("piggy_bank_3 Late"));
    // No time has passed, so the store hasn't answered yet: IsAsked can be true only because the
    // order was remembered from the run before.
    StartAgain(0);
    EXPECT_TRUE(Store().IsAsked("piggy_bank_3"));
    Run(1);
    EXPECT_FALSE(Store().IsAsked("piggy_bank_3"));
    StartAgain();
    EXPECT_EQ(Told("\"tracking_position\":\"shelf\""), 1);
    EXPECT_THAT(credited, ElementsAre("piggy_bank_3"));
    EXPECT_THAT(told, ElementsAre("piggy_bank_3 Late", "piggy_bank_3 late"));
}

TEST_F(StoreTest, AnOrderOfAnEarlierRunEndsNoOtherPurchase) {
    Start();
    Asked().store.outcome = PurchaseOutcome::Late;
    Buy("gem1");
    Run(1);
    StartAgain(0.7); // the products are known, but not yet what was bought
    Asked().store.outcome = PurchaseOutcome::Asks;
    // Bought in the gap before gem1's order arrives. Crediting gem1 must leave gem2 waiting for
    // its own answer.
    Buy("gem2");
    Run(1);
    EXPECT_THAT(told, ElementsAre("gem1 Late", "gem1 late"));
    EXPECT_TRUE(Store().IsAwaited("gem2"));
}

TEST_F(StoreTest, AnOrderStaysOwedUntilSomebodyKnowsWhatItPays) {
    Start();
    knowsProducts = false;
    Buy("gem1");
    Run(1);
    EXPECT_THAT(credited, IsEmpty());
    knowsProducts = true;
    // The first of these runs pays the order; the other two would show it being paid again.
    for (int run = 0; run < 3; run++) StartAgain();
    EXPECT_THAT(credited, ElementsAre("gem1"));
}

TEST_F(StoreTest, WhatCantBeReadIsKeptAndHoldsUpNoPurchase) {
    // A directory can't be read as a file, and "torn" isn't JSON. Both must be in place before
    // Start, so that they are met while loading.
    std::filesystem::create_directory(folder + "/orders.json");
    engine::ReplaceFile(folder + "/store.json", "torn");
    Start();
    Buy("gem1");
    Run(1);
    EXPECT_THAT(told, ElementsAre("gem1 bought"));
    EXPECT_EQ(engine::ReadText(folder + "/store.json.unreadable-1"), "torn");
}

// 4.99 dollars each.
TEST_F(StoreTest, ThePurchaseThatReachesFiveDollarsIsAMilestoneOnce) {
    Start();
    for (int bought = 1; bought <= 3; bought++) {
        Buy("gem1");
        Run(1);
        // The sum goes 4.99, 9.98, 14.97. The event count is compared with a bool: 0 after the
        // first purchase, then 1, and still 1 after the third.
        EXPECT_FLOAT_EQ(Player().tempData.spentIAP, 4.99f * float(bought));
        EXPECT_EQ(Told("Feature_selected_in_app_purchase_5"), bought > 1);
    }
}

TEST_F(StoreTest, RemembersWhatWasBoughtForGood) {
    Start();
    for (const char* id : {"no_ads", "gem1", "vip_member"}) {
        Buy(id);
        Run(1);
    }
    EXPECT_THAT(restored, IsEmpty());
    StartAgain();
    EXPECT_THAT(restored, ElementsAre("no_ads", "vip_member"));
    EXPECT_THAT(credited, ElementsAre("no_ads", "gem1", "vip_member"));
}

TEST_F(StoreTest, TellsPricesAsPlayersReadThem) {
    using Product = ServicesFile::Store::Product;
    const struct {
        const char* shown;
        float discount;
        const char* before;
    } prices[] = {{"", 50, "$ 9.98"},        {"$ 1,234.56", 50, "$ 2,469.12"},
                  {"4,99 €", 50, "9,98 €"},  {"1.199 ₫", 0, "1.199,00 ₫"},
                  {"¥500", 50, "¥1,000.00"}, {"4,99 €", 100, "4,99 €"},
                  {"free", 50, "$9.98"},     {"1\u00a0490,00 ₽", 50, "2\u00a0980,00 ₽"}};
    // The earlier price is the shown one divided by 1 - discount / 100, in the same notation:
    // "4,99 €" at 50 gives 4.99 / 0.5, so "9,98 €". A lone separator before three digits parts
    // thousands, so "1.199 ₫" is 1199. At 100 the divisor would be zero and the price stays as
    // shown. "free" holds no number and falls back on dollars.
    for (const auto& [shown, discount, before] : prices) {
        Asked().store.products["gem1"] = Product{.priceText = shown};
        StartAgain();
        if (*shown) EXPECT_EQ(Store().GetPrice("gem1"), shown);
        EXPECT_EQ(Store().GetFakePrice("gem1", discount), before);
    }
    EXPECT_EQ(Store().GetPrice("unheard_of"), "$ ");
    EXPECT_EQ(Store().GetPriceInUSD("unheard_of"), 0.01f);
}

} // namespace
