#include <random>

#include "engine/files.h"
#include "shop/packs/pack_utilities.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/shop_fixture.h"

using namespace game;

namespace {

int Number(const char* name, int usually) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : usually;
}

// Buys whatever there is, in every outcome, and leaves the game, kills it and changes its clock meanwhile:
//     STEPS=100000 SEED=1 build/test/shop_tests --gtest_filter='*Random*'
struct RandomSalesTest : ShopTest {
    std::mt19937 random{uint32_t(Number("SEED", 1))};
    int Random(int count) { return int(random() % uint32_t(count)); }

    // How often the store was paid.
    int Payments() const {
        const std::string books = engine::ReadText(folder + "/store.json").value_or("");
        const size_t at = books.find("\"lastOrder\":");
        return at == books.npos ? 0 : std::atoi(books.c_str() + at + 12);
    }
    void Ask() {
        std::vector<std::string> ids;
        for (const auto& product : IAPManager::Instance()->products) ids.push_back(product.id);
        const std::string id = ids[size_t(Random(int(ids.size())))];
        if (GoodsOf(id).empty() && id != "no_ads") return;
        if (id == "vip_member" && std::exchange(isMember, true)) return;
        Asked().store.outcome = PurchaseOutcome(1 + Random(4));
        const bool wasBusy = IAPManager::Instance()->m_PurchaseInProgress;
        const std::vector<Reward> goods = GoodsOf(id);
        Sell(id, "test", RewardShow{});
        if (!wasBusy && IAPManager::Instance()->m_PurchaseInProgress) asked = goods;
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

    bool isMember = false;
    std::vector<Reward> asked;
    int paid = 0, gems = 0, coins = 350;
    std::int64_t bombs = 0;
};

TEST_F(RandomSalesTest, EveryPaymentPaysOnce) {
    bombs = Boosters(ZVMatch3::BoosterType::BombBooster);
    Player().match3Data.level = 30;
    Player().piggyBankData.gemCount = 70;
    Model::Instance().Save();
    for (int i = 0, steps = Number("STEPS", 120); i < steps; i++) {
        Random(3) ? Disturb() : Ask();
        Count();
        ASSERT_LE(Player().gemCount, gems) << "step " << i;
    }
    Run(1);
    Count();
    StartAgain();
    EXPECT_GT(paid, 0);
    EXPECT_EQ(Player().gemCount, gems);
    EXPECT_EQ(Player().cointCount, coins);
    EXPECT_EQ(Boosters(ZVMatch3::BoosterType::BombBooster), bombs);
}

} // namespace
