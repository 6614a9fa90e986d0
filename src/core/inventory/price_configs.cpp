/*
 * Picks the price that applies, with a fallback where the configuration has no match.
 */
#include "core/inventory/price_configs.h"

#include <algorithm>

#include "engine/lists.h"

namespace ZVMatch3 {

const BuyMovesPricesConfig::OfferConfig& BuyMovesPricesConfig::GetOffer(int index) const {
    static const OfferConfig none;
    // With three offers, index 5 gives the last and -1 the first; with none, the static default
    // keeps the returned reference valid.
    return offers.empty() ? none : offers[std::clamp(index, 0, int(offers.size()) - 1)];
}

const LivesPriceConfig::PriceConfig& LivesPriceConfig::GetPriceForLevelOrDefault(int levelIndex) const {
    const PriceConfig* found = engine::FindIn(priceConfigs, levelIndex, &PriceConfig::levelIndex);
    return found ? *found : defaultConfig;
}

} // namespace ZVMatch3
