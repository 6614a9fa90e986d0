/*
 * Buys products at random, interrupts with restarts and clock jumps, and checks that the player
 * gets what the orders promised and no more. Count runs at the layout phase: it turns orders it
 * hasn't met before into debts and notes what the products now asked for would bring. The steps
 * compare these debts with what the player owns. The tally lives in the test rather than in the
 * game, so it outlasts a restart but must be hooked up again after it.
 */
#include <map>
#include <set>

#include "rewards/random_presses.h"
#include "shop/packs/pack_utilities.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/shop_fixture.h"
#include "shop/store/senior_member_manager.h"

using namespace game;

namespace {

// Buys whatever there is, several things at once and in every outcome, and leaves the game, kills it and
// changes its clock meanwhile.
struct RandomSalesTest : ShopTest, RandomPresses {
    RandomSalesTest() { KeepAccounts(); }
    void KeepAccounts() {
        app->OnPhase(engine::Phase::Layout, [this] { Count(); });
    }
    // What is on the screen as a product is asked for is owed once it was paid.
    void Count() {
        // Orders are settled before the promises are rebuilt: a product just paid for may no
        // longer be among those asked for, and its promise would be lost.
        const Orders orders = Orders::Read();
        for (const Orders::Order& each : orders.orders)
            if (paid.insert(each.order.id).second)
                for (const Reward& goods : promised.at(each.order.ProductId()))
                    owed[goods.type] += goods.count;
        // A promise keeps the goods it had when the request was first seen, even if the product's
        // goods change before the payment.
        const auto before = std::exchange(promised, {});
        for (const auto& [id, position] : orders.asked)
            promised[id] = before.contains(id) ? before.at(id) : GoodsOf(id);
    }
    static std::map<RewardType, int64_t> Owned() {
        return {{RewardType::CurrencyGem, Player().gemCount},
                {RewardType::CurrencyCoin, Player().cointCount},
                {RewardType::Match3BoosterBomb, Boosters(ZVMatch3::BoosterType::BombBooster)}};
    }

    void SellAnything() {
        const auto& products = IAPManager::Instance()->products;
        const std::string& id = products[Random(int(products.size()))].id;
        if (id.starts_with("gemshop")) return; // nobody sells them
        if (id != "vip_member" || !SeniorMemberManager::Instance().isSeniorMember())
            Sell(id, "test", RewardShow{});
    }
    void Act() {
        Asked().store.outcome = PurchaseOutcome(Random(5));
        // One time in ten the delay is -1, otherwise it lies between 0.2 and 4.
        Asked().store.delay = Random(10) ? 0.2f * float(1 + Random(20)) : -1;
        switch (Random(4)) {
        case 0: SellAnything(); break;
        case 1:
            using enum PopupType;
            OpenOneOf({PopupGemStore, PopupGetMoreGems, PopupSubscription, PopupRemoveAds, PopupStarterPack,
                       PopupWeeklyPack, PopupMonthlyPack, PopupHalloween, PopupChristmasSale, PopupPiggyBank,
                       PopupPiggyBankCollect});
            break;
        default: PressAnything();
        }
    }
    void Disturb() {
        switch (Random(8)) {
        case 0: return Kill(0.1 * Random(12));
        // From an hour back to about 71 hours ahead.
        case 1: return SetNow(now.AddSeconds(Random(86400 * 3) - 3600));
        case 2: return PiggyBankUtility::Initialize();
        case 3: return PiggyBankUtility::OnSmashMissed();
        case 4: runner->SetInBackground(true); return runner->SetInBackground(false);
        case 5: return Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
        default: return Run(0.1 * Random(5));
        }
    }
    void Kill(double seconds) {
        // Zero seconds, so that the tally is hooked up before the new run goes on.
        StartAgain(0);
        KeepAccounts();
        Run(seconds);
    }

    // Whatever was open: in a while the player is rid of it.
    void LeaveAll() {
        // Forty rounds of half a second: a popup that refuses to close at first gets up to 20
        // seconds.
        for (int i = 0; i < 40 && Top() != PopupType::None; i++) {
            if (IsPanelOpen()) ClosePanel(0);
            if (Top() == PopupType::PopupReward)
                PressAnything();
            else
                Popup::PopupSystem::Instance()->ClosePopup();
            Run(0.5);
        }
        EXPECT_EQ(Top(), PopupType::None);
    }

    std::map<std::string, std::vector<Reward>> promised; // by the products that are asked for
    std::set<std::string> paid;                          // orders
    // The base class has loaded the player by now, so this is what he starts with.
    std::map<RewardType, int64_t> owed = Owned();
};

TEST_F(RandomSalesTest, EveryPaymentPaysOnceAndNobodyIsStuck) {
    Player().match3Data.level = 30;
    Player().piggyBankData.gemCount = 70;
    Model::Instance().Save();
    for (int i = 0, steps = Number("STEPS", 400); i < steps && !HasFailure(); i++) {
        SCOPED_TRACE("step " + std::to_string(i));
        if (IsPanelOpen()) ClosePanel(Random(2));
        // A kill may come before the next layout, so the tally is brought up to date first.
        Count();
        Random(3) ? Act() : Disturb();
        if (i % 40 == 39) LeaveAll();
        // Goods may lag behind their payment here; only a surplus is a failure.
        for (const auto& [type, count] : Owned()) EXPECT_LE(count, owed[type]) << int(type);
    }
    while (IsPanelOpen()) ClosePanel(0);
    // After this restart nothing may lag any more, so the counts must match exactly.
    Kill(2);
    EXPECT_FALSE(paid.empty());
    for (const auto& [type, count] : Owned()) EXPECT_EQ(count, owed[type]) << int(type);
}

} // namespace
