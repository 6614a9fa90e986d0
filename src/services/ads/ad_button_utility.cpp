/*
 * Decides whether an interstitial may follow a button and, if so, shows it. ShowAds asks
 * ReadyToShowAd first and saves the time once the ad has succeeded; the next question compares the
 * clock with that time. The checks go from purchases and remote switches to the loaded ad, then to
 * the player's progress and the time, and a forced ad skips the last two groups.
 */
#include "services/ads/ad_button_utility.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "engine/app.h"
#include "services/ads/advertisement_manager.h"
#include "services/remote/remote_config.h"
#include "services/reports/tracker.h"

namespace KW::AdButtonUtility {
namespace {

// The member is filled when the object is made, so the first call of StartPlayTime fixes the start
// for the later ones.
struct Start {
    int64_t ticks = game::DateTimeUtility::GetNow().ticks;
};

} // namespace

int64_t StartPlayTime() { return engine::App::Get().Own<Start>().ticks; }

void SaveShowAdTime() {
    StartPlayTime(); // counts from here at the latest
    game::PlayerData::Current().tempData.lastTimeKWButonShowAd = game::DateTimeUtility::GetNow().ticks;
}

void ShowAds(bool forceShowAd) {
    if (!ReadyToShowAd(forceShowAd)) return;
    game::AdvertisementManager::Instance()->ShowInterstitialAd(nullptr, [] {
        SaveShowAdTime();
        Tracker::TrackAdInterstitial("AdButton");
    });
}

bool ReadyToShowAd(bool forceShowAd) {
    using game::AdvertisementManager;
    const auto& player = game::PlayerData::Current();
    const auto& ads = game::AdvertisementRemoteConfigHandler::Instance();
    const auto& rules = AdButtonRemoteConfigHandler::Instance();
    if (player.noAds || AdvertisementManager::IsFreeAdsTime()) return false;
    if (ads.skipfullads || !ads.fullAd || !rules.kwbutton_show_ad) return false;
    const bool isLoaded = AdvertisementManager::IsInterstitialAvailable();
    if (!isLoaded || forceShowAd) return isLoaded;

    if (player.match3Data.level < rules.kwbutton_level) return false;
    if (player.tempData.rewardedVideoCount > rules.kwbutton_rewarded) return false;
    if (player.tempData.spentIAP > float(rules.kwbutton_iap)) return false;

    const game::DateTime now = game::DateTimeUtility::GetNow();
    // The distance counts in both directions, so a clock that was set back doesn't hold up the ads
    // until it has caught up.
    const auto secondsSince = [&](int64_t ticks) {
        return std::abs(now.ticks - ticks) / engine::TicksPerSecond;
    };
    if (secondsSince(StartPlayTime()) < rules.kwbutton_playtime) return false;
    const int hour = now.TimeOfDay().Hours();
    // Both hours belong to the range: with an end of 21, 21:59 still passes.
    if (hour < rules.kwbutton_hour_start || hour > rules.kwbutton_hour_end) return false;
    const int64_t last = player.tempData.lastTimeKWButonShowAd;
    // Zero or less means that no ad time has been saved, so there is nothing to wait for.
    return last <= 0 || secondsSince(last) > rules.kwbutton_ad_period;
}

} // namespace KW::AdButtonUtility
