#pragma once

#include "services/ads/advertisement_manager.h"

// Ads as most of the game asks for them: what becomes of one is reported with the place that asked.
namespace game {

// `reward` once the ad was watched to its end, whatever has become of the asker.
void ShowRewardedAd(const std::string& place, AdvertisementManager::Action reward);

// `next` follows in any case. After a win, or a loss that ends the level, the count to the next ad begins
// anew.
enum class AdCount { GoesOn, BeginsAnew };
void ShowInterstitialAd(const std::string& place, AdvertisementManager::Action next,
                        AdCount count = AdCount::GoesOn);

} // namespace game
