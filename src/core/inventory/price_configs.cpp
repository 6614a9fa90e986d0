#include "core/inventory/price_configs.h"

#include <algorithm>

namespace ZVMatch3 {

const BuyMovesPricesConfig::OfferConfig& BuyMovesPricesConfig::GetOffer(int index) const {
    static const OfferConfig none;
    return offers.empty() ? none : offers[size_t(std::clamp(index, 0, int(offers.size()) - 1))];
}

const LivesPriceConfig::PriceConfig& LivesPriceConfig::GetPriceForLevelOrDefault(int levelIndex) const {
    auto found = std::ranges::find(priceConfigs, levelIndex, &PriceConfig::levelIndex);
    return found == priceConfigs.end() ? defaultConfig : *found;
}

} // namespace ZVMatch3
