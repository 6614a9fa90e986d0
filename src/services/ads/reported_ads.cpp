/*
 * Passes requests on to AdvertisementManager with callbacks that log under the asking place
 * whether the ad succeeded. The place is captured by value, because the callbacks can run after
 * the caller's string is gone.
 */
#include "services/ads/reported_ads.h"

#include "core/player/player_data.h"
#include "services/reports/app_event_tracker.h"

namespace game {

void ShowRewardedAd(const std::string& place, AdvertisementManager::Action reward) {
    AdvertisementManager::Instance()->ShowRewardedAd(
        [place, reward = std::move(reward)] {
            reward();
            AppEventTracker::LogEventRewardAd(place, true);
        },
        [place] { AppEventTracker::LogEventRewardAd(place, false); });
}

void ShowInterstitialAd(const std::string& place, AdvertisementManager::Action next, AdCount count) {
    const auto ads = AdvertisementManager::Instance();
    ads->ShowInterstitialAd(
        std::move(next),
        [place, ads, count] {
            if (ads && count == AdCount::BeginsAnew)
                ads->lastLevelShowAd = PlayerData::Current().match3Data.level;
            AppEventTracker::LogEventInterstitialAd(place, true);
        },
        [place] { AppEventTracker::LogEventInterstitialAd(place, false); });
}

} // namespace game
