#include "engine/files.h"
#include "rewards/random_presses.h"
#include "shop/packs/pack_utilities.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/shop_fixture.h"
#include "shop/store/senior_member_manager.h"

using namespace game;

namespace {

// Buys whatever there is, in every outcome, and leaves the game, kills it and changes its clock meanwhile.
struct RandomSalesTest : ShopTest, RandomPresses {
    // How often the store was paid.
    int Payments() const {
        const std::string books = engine::ReadText(folder + "/store.json").value_or("");
        const size_t at = books.find("\"lastOrder\":");
        return at == books.npos ? 0 : std::atoi(books.c_str() + at + 12);
    }
    void SellAnything() {
        const auto& products = IAPManager::Instance()->products;
        const std::string& id = products[size_t(Random(int(products.size())))].id;
        if (id != "vip_member" || !SeniorMemberManager::Instance().isSeniorMember())
            Sell(id, "test", RewardShow{});
    }
    void Act() {
        if (IAPManager::Instance()->m_PurchaseInProgress)
            return Run(0.1); // or Count can't tell which is paid
        Asked().store.outcome = PurchaseOutcome(Random(5));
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
        if (IAPManager::Instance()->m_PurchaseInProgress)
            asked = GoodsOf(Orders::Read().asked.back().productId);
    }
    void Disturb() {
        switch (Random(8)) {
        case 0: return StartAgain(0.1 * Random(12));
        case 1: return SetNow(now.AddSeconds(Random(86400 * 3) - 3600));
        case 2: return PiggyBankUtility::Initialize();
        case 3: return PiggyBankUtility::OnSmashMissed();
        case 4: runner->SetInBackground(true); return runner->SetInBackground(false);
        case 5: return Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
        default: return Run(0.1 * Random(5));
        }
    }
    void Count() {
        if (Payments() == paid) return;
        ASSERT_EQ(Payments(), ++paid);
        for (const Reward& each : asked) {
            gems += each.type == RewardType::CurrencyGem ? each.count : 0;
            coins += each.type == RewardType::CurrencyCoin ? each.count : 0;
            bombs += each.type == RewardType::Match3BoosterBomb ? each.count : 0;
        }
    }

    // Whatever was open: in a while the player is rid of it.
    void LeaveAll() {
        for (int i = 0; i < 40 && Top() != PopupType::None; ++i) {
            if (IsPanelOpen()) ClosePanel(0);
            if (Top() == PopupType::PopupReward)
                PressAnything();
            else
                Popup::PopupSystem::Instance()->ClosePopup();
            Run(0.5);
        }
        EXPECT_EQ(Top(), PopupType::None);
    }

    std::vector<Reward> asked; // what the open purchase pays
    int paid = 0, gems = 0, coins = 350;
    std::int64_t bombs = 0;
};

TEST_F(RandomSalesTest, EveryPaymentPaysOnceAndNobodyIsStuck) {
    bombs = Boosters(ZVMatch3::BoosterType::BombBooster);
    Player().match3Data.level = 30;
    Player().piggyBankData.gemCount = 70;
    Model::Instance().Save();
    for (int i = 0, steps = Number("STEPS", 400); i < steps && !HasFailure(); i++) {
        SCOPED_TRACE("step " + std::to_string(i));
        if (IsPanelOpen()) ClosePanel(Random(2));
        Count();
        Random(3) ? Act() : Disturb();
        if (i % 40 == 39) LeaveAll();
        Count();
        EXPECT_LE(Player().gemCount, gems);
    }
    if (IsPanelOpen()) ClosePanel(0);
    Run(1);
    Count();
    StartAgain();
    EXPECT_GT(paid, 0);
    EXPECT_EQ(Player().gemCount, gems);
    EXPECT_EQ(Player().cointCount, coins);
    EXPECT_EQ(Boosters(ZVMatch3::BoosterType::BombBooster), bombs);
}

} // namespace
