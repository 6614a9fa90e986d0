#pragma once

#include <memory>

#include "core/basics/singletons.h"
#include "services/remote/ad_config.h"
#include "services/remote/win_game_ad_configs.h"

// Switches and numbers that can be changed from outside while people play. Read them where they are used:
//
//     if (AdvertisementRemoteConfigHandler::Instance().showadsall == 0) ...
//
// They have the values written here until others have been fetched and activated. The list of fields is the
// list of remote keys.
namespace game {

struct AdvertisementRemoteConfigHandler : Singleton<AdvertisementRemoteConfigHandler> {
    int levelStartAds = 3; // from this level on there are banners, and ads after a win
    bool showpopupadsgem = false;
    int showadsall = 1; // 0: some buttons bring an ad without further rules
    int wingame_ads = 1;
    int winGameAdType = 0;    // ads after a win: 0 by levels, 1 by time, 2 by both, else always
    int winGameAdCount = 1;   // levels since the last one
    int winGameAdPeriod = 30; // seconds since the last full-screen ad
    bool showAdsBeforeShowWin = true;
    bool useIAR = false;
    bool appOpenAd = true;
    bool showOpenAdAtStart = true;
    bool fullAd = true; // interstitials
    bool rewardedInterAd = false;
    bool nativeAd = false;
    bool bannerAd = true;
    bool mrecAd = true;
    bool audioAd = false;
    bool collapsibleBannerAd = false;
    int retryMax = 10;      // passes of a load before it has failed
    int retryDelay = 5;     // seconds between them
    bool appShowAds = true; // all but rewarded ones
    bool showStartUpPopup = false;
    bool showMockUpAd = false;
    bool bannerHideInsteadOfDestroy = true;
    bool enableDebugLog = false;
    bool skipfullads = false; // no ads after a win, nor after buttons
    bool onOffCheckInternet = true;
    int m3LevelCheckInternet = 5; // every so many levels
    int levelStartCheckInternet = 10;
    int lowEndRamMinimum = 200, lowEndGpuMinimum = 200; // megabytes; a device with no more has no ads
    int criticalResetFlagMinute = 10;                   // seconds, in spite of its name
    bool forceQuitOnLowMemory = true;

    // Null until the first fetch has begun.
    std::shared_ptr<AdConfig> adConfig;
    std::shared_ptr<WinGameAdConfigs> winGameAdConfigs;

    static void Fields(engine::Fields<AdvertisementRemoteConfigHandler>& f);
};

} // namespace game

namespace KW {

// After which buttons there is an ad.
struct AdButtonRemoteConfigHandler : game::Singleton<AdButtonRemoteConfigHandler> {
    bool kwbutton_show_ad = true;
    int kwbutton_level = 5;        // from this level on
    int kwbutton_playtime = 180;   // seconds since the app started
    int kwbutton_rewarded = 10000; // not for those who watched more rewarded ads
    int kwbutton_iap = 100;        // nor for those who spent more
    int kwbutton_hour_start = 0, kwbutton_hour_end = 24;
    int kwbutton_ad_period = 90; // more seconds than this since the last full-screen ad

    static void Fields(engine::Fields<AdButtonRemoteConfigHandler>& f);
};

} // namespace KW

namespace game {

// Fetches the settings, once by itself as it starts. Each fetch that ends, applied or not, is told as
// KWEventId::RemoteConfig. If the service isn't there at all, that never comes.
class RemoteConfig : public SingletonComponent<RemoteConfig> {
public:
    bool isLoading = false;

    void Init(); // does nothing while one runs
    void GetData();
    void ShowKeys() const; // to the log

    void Started() override { Init(); }

private:
    engine::Routine FetchAndApply();
    void SetDefaults();
};

} // namespace game
