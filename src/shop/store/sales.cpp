/*
 * Turns a product's id into rewards and a change of the player's record, for showing and for
 * crediting alike. Products with fixed contents stand in a table; the membership and the piggy
 * bank are put together at each call, because they depend on the player. Sell only starts the
 * purchase and shows the goods afterwards, while CreditOrder gives them and writes the marks, so
 * what the player gets doesn't hang on any pop-up.
 */
#include "shop/store/sales.h"

#include <optional>

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/sound/audio_manager.h"
#include "engine/lists.h"
#include "rewards/credit.h"
#include "shop/packs/pack_utilities.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/store/senior_member_manager.h"

namespace game {
namespace {

using enum RewardType;

// `mark` is given the time of the payment, not of the crediting, so an order that comes late still
// counts for the offer it was bought in.
struct Product {
    std::string id;
    std::vector<Reward> goods;
    std::function<void(PlayerData& player, DateTime paid)> mark; // UTC; may be missing
};

// The boosters are counted per kind: Bundle(400, 6) pays 400 gems and 18 boosters of three kinds.
std::vector<Reward> Bundle(int gems, int boosters) {
    return {{CurrencyGem, gems},
            {Match3BoosterDisco, boosters},
            {Match3BoosterBomb, boosters},
            {Match3BoosterVerticalRocket, boosters}};
}

// With no seconds of lives that reward is left out: the weekly pack has five rewards, the monthly
// one, with 3600 seconds, has six.
std::vector<Reward> Pack(int gems, int secondsOfLives, int each) {
    std::vector<Reward> goods{{CurrencyGem, gems}};
    if (secondsOfLives > 0) goods.push_back({CurrencyStaminaInf, secondsOfLives});
    for (RewardType type :
         {IngameBoosterM3PowerHammer, Match3BoosterBomb, Match3BoosterDisco, Match3BoosterVerticalRocket})
        goods.push_back({type, each});
    return goods;
}

void MarkStarterPack(PlayerData& player, DateTime) { player.purchasedStartPack = true; }
// For good, also for members, who have no ads anyway until their membership ends.
void MarkNoAds(PlayerData& player, DateTime) { player.noAds = player.alreadyNoAds = true; }

// The seventh free gift is taken. An order that comes in a later cycle must not skip another one.
void MarkFreeGift(PlayerData& player, DateTime) {
    // At 6 it becomes 7; at 2, in a later cycle, it stays 2, and the gems are paid all the same.
    if (player.freeGemAdCounter == 6) player.freeGemAdCounter++;
}

// Found by the exact id. An entry without a third member changes nothing in the record beyond its
// goods.
const std::vector<Product> Products = {
    {"bundle_3", Bundle(1500, 12)},
    {"bundle_2", Bundle(400, 6)},
    {"bundle_1", Bundle(50, 1)},
    {"shop_gold_2", {{CurrencyCoin, 7000}}},
    {"shop_gold_1", {{CurrencyCoin, 1500}}},
    {"gem1", {{CurrencyGem, 150}}},
    {"gem2", {{CurrencyGem, 320}}},
    {"gem3", {{CurrencyGem, 850}}},
    {"gem4", {{CurrencyGem, 3800}}},
    {"free_gem_bundle_1", {{CurrencyGem, 50}}, MarkFreeGift},
    {"rescure_pack",
     {{CurrencyGem, 100}, {IngameBoosterM3Hammer, 5}, {IngameBoosterM3PowerHammer, 5}},
     [](PlayerData& player, DateTime) { player.boughtMoves += 5; }},
    {"no_ads", {}, MarkNoAds},
    {"starter_pack_1", Pack(120, 3600, 1), MarkStarterPack},
    {"starter_pack_2", Pack(250, 3600, 3), MarkStarterPack},
    {"weekly_pack", Pack(300, 0, 3),
     [](PlayerData& player, DateTime paid) {
         MarkNoAds(player, paid);
         // Credited a week late, it marks the week of the payment, and the current week's pack
         // stays unbought.
         player.weeklyPackPurchaseNo = WeeklyPackUtility::WeekOfOffer(paid);
     }},
    {"monthly_pack", Pack(1000, 3600, 5),
     [](PlayerData& player, DateTime paid) {
         MarkNoAds(player, paid);
         player.monthlyPackPurchaseNo = MonthlyPackUtility::MonthOfOffer(paid);
     }},
    {"halloween_pack", Pack(1000, 3600, 5),
     [](PlayerData& player, DateTime paid) {
         MarkNoAds(player, paid);
         // The year of the player's own calendar: a payment late on 31 December in UTC may already
         // belong to the next one.
         player.halloweenPackPurchaseNo = int(DateTimeUtility::ToLocal(paid).Day().year());
     }},
    {"christmas_pack", Pack(1000, 3600, 5),
     [](PlayerData& player, DateTime paid) {
         MarkNoAds(player, paid);
         player.christmasPackPurchaseTime = DateTimeUtility::ToLocal(paid).Text();
     }},
};

constexpr std::string_view Pig = "piggy_bank_", Membership = "vip_member";

// As things are now: what the pig and the membership pay depends on the player.
std::optional<Product> Find(const std::string& id) {
    // No goods is not the same as no product: for a renewed membership CreditOrder still has to
    // run the mark.
    if (id == Membership)
        return Product{id, SeniorMemberManager::WelcomeGoods(),
                       [](PlayerData&, DateTime) { SeniorMemberManager::Instance().SubscriptionSuccess(); }};
    if (id.starts_with(Pig)) {
        // The digits after the prefix: "piggy_bank_3" gives 3. Text that doesn't begin with a
        // number gives 0.
        const int level = std::atoi(id.c_str() + Pig.size());
        return Product{
            id, {{CurrencyGem, PiggyBankUtility::GemsPaidAt(level)}}, [level](PlayerData& player, DateTime) {
                // Compared when the order is credited. If the pig has another level by then, the
                // gems of the level that was bought are paid, but the present pig is left as it
                // is.
                if (player.piggyBankData.level == level) PiggyBankUtility::OnSmashSucessful();
            }};
    }
    const Product* found = engine::FindIn(Products, id, &Product::id);
    return found ? std::optional(*found) : std::nullopt;
}

// The last one of that type, whether it is seen or not.
engine::Ref<Popup::PopupBase> FindPopup(PopupType type) {
    engine::Ref<Popup::PopupBase> found;
    for (const auto& each : engine::FindAll<Popup::PopupBase>(true))
        if (each->type == type) found = each;
    return found;
}

} // namespace

// An unknown id and a product without goods look the same here, both empty; CreditOrder tells them
// apart.
std::vector<Reward> GoodsOf(const std::string& productId) {
    const auto product = Find(productId);
    return product ? product->goods : std::vector<Reward>();
}

bool CreditOrder(const StoreOrder& order, const std::function<void()>& also) {
    const auto product = Find(order.ProductId());
    if (!product) return false;
    // The goods are settled by Find before the mark runs. SubscriptionSuccess fills in the
    // subscription's time, after which WelcomeGoods would have nothing to give. The function
    // captures locals by reference, so it must run before this method returns.
    return CreditOrNothing(product->goods, [&] {
        if (product->mark) product->mark(PlayerData::Current(), DateTimeUtility::Get(order.time));
        also();
    });
}

// For "no_ads" alreadyNoAds is asked rather than noAds, because noAds is true for members as well,
// and their purchase would be forgotten when the membership ends.
void RestorePurchase(const std::string& productId) {
    PlayerData& player = PlayerData::Current();
    if (productId == Membership && !player.isSeniorMember)
        SeniorMemberManager::Instance().Restore();
    else if (productId == "no_ads" && !player.alreadyNoAds)
        Credit({}, [&] { MarkNoAds(player, {}); });
}

void EndSubscription(const std::string& productId) {
    if (productId == Membership && PlayerData::Current().isSeniorMember)
        SeniorMemberManager::Instance().End();
}

void Sell(const std::string& productId, const std::string& position,
          std::function<void(const std::vector<Reward>& goods)> sold) {
    // The goods are worked out before the payment and kept for the callback. Asked for afterwards,
    // the answer could differ, as the first subscription uses up the welcome goods.
    IAPManager::Instance()->PurchaseButtonClick(
        productId, [sold, goods = GoodsOf(productId)](const StoreOrder&) { sold(goods); }, nullptr, position);
}

void Sell(const std::string& productId, const std::string& position, const RewardShow& show) {
    // The type is remembered rather than the pop-up itself, which may be destroyed while the store
    // is busy. Without a pop-up to replace it is None.
    const PopupType asker = show.replaces ? show.replaces->type : PopupType::None;
    Sell(productId, position, [show, asker](const std::vector<Reward>& goods) {
        const engine::Ref<Popup::PopupBase> seller = FindPopup(asker); // maybe it was opened again meanwhile
        // Copied while the seller is there, since it is called last, when the seller has been
        // closed.
        const auto accepted = seller ? seller->acceptEvent : engine::Callback<const std::any&>();
        RewardShow now = show;
        now.replaces = seller;
        AudioManager::Play_SFX(AudioClipId::Purchased);
        ShowRewards(goods, now);
        if (seller) Popup::PopupSystem::Instance()->Close(*seller); // if others lay over it
        accepted({});
    });
}

} // namespace game
