/*
 * Finds the price of a look, compares it with what the current player has, and takes it. For coins
 * both CanPay and Pay go through PriceToPay, so the check and the charge agree. Pay itself checks
 * nothing, so CanPay has to be asked first.
 */
#include "home/items/price.h"

#include <cmath>

#include "core/player/membership.h"
#include "rewards/give_rewards.h"

namespace Decor {

using game::CurrencyType;
using game::PlayerData;

std::optional<game::Currency> PriceOf(const game::DesignItemData& item, int variant) {
    // A negative variant such as -1 turns into a huge size_t and so has no price either.
    if (item.IsVariantUnlocked(variant) || size_t(variant) >= item.variantCosts.size()) return {};
    return item.variantCosts[variant];
}

int PriceToPay(const game::Currency& cost) {
    const bool isCheaper = cost.type == CurrencyType::Coin && IsSeniorMember(PlayerData::Current());
    // 250 becomes 200, and 99 becomes 79.2, rounded to 79.
    return isCheaper ? int(std::lround(float(cost.value) * 0.8f)) : cost.value;
}

bool CanPay(const game::Currency& cost) {
    const PlayerData& player = PlayerData::Current();
    switch (cost.type) {
    case CurrencyType::Coin: return player.cointCount >= PriceToPay(cost);
    case CurrencyType::Gem: return player.gemCount >= cost.value;
    default: return false;
    }
}

void Pay(const game::Currency& cost) {
    PlayerData& player = PlayerData::Current();
    if (cost.type == CurrencyType::Coin) player.AddCoin(-PriceToPay(cost));
    if (cost.type == CurrencyType::Gem) player.AddGem(-cost.value);
    TellCounters();
}

void TellCounters() {
    game::TellCounter(game::RewardType::CurrencyCoin, false);
    game::TellCounter(game::RewardType::CurrencyGem, false);
}

} // namespace Decor
