/*
 * Decides when the ad networks start, who gets which ad, and what the requester hears afterwards.
 * Remote config and consent each report to Ended, and the second of them leads to
 * InitAdvertisement, which starts the networks; each one then initializes the managers of its
 * formats. A request passes the gates in MayShow first. Ads that cover the screen go on through
 * Present, which sets the callbacks on the format's manager before it shows, while banners and
 * medium rectangles go to their manager directly.
 */
#include "services/ads/advertisement_manager.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "engine/assets.h"
#include "engine/lists.h"
#include "engine/system/device.h"
#include "services/ads/ad_button_utility.h"
#include "services/ads/first_network.h"
#include "services/ads/second_network.h"
#include "services/basics/internet_reachability.h"
#include "services/basics/kw_event_dispatcher.h"
#include "services/basics/logger.h"
#include "services/consent/ump_manager.h"
#include "services/remote/device_qualify_manager.h"
#include "services/remote/remote_config.h"
#include "services/reports/service_reports.h"
#include "services/store/iap_manager.h"

namespace game {
namespace {

using engine::Ref;
using Action = AdvertisementManager::Action;
using Handler = AdvertisementRemoteConfigHandler;

const Handler& Switches() { return Handler::Instance(); }
ServiceReports& Reports() { return ServiceReports::Get(); }

bool IsQualified() { return !KW::DeviceQualifyManager::Instance()->IsDeviceNotQualify(); }

// Whatever the caller does, the ads go on.
void CallGuarded(const Action& action) {
    if (action) engine::Guard("what follows an ad", action);
}

// The player has watched an ad to its end.
void Rewarded(const Action& onSuccess) {
    // Raised before onSuccess runs, so that callback already sees the new count. ReadyToShowAd
    // compares the same count with its limit for rewarded videos.
    const int count = ++PlayerData::Current().tempData.rewardedVideoCount;
    // Only the exact counts are reported: the seventh ad sends feature_selected_7_ads, the eighth
    // nothing.
    if (count == 7 || count == 10 || count == 15) {
        const std::string milestone = "feature_selected_" + std::to_string(count) + "_ads";
        Logger::Info("{}", milestone);
        Reports().Event(milestone, {{"status", "true"}});
    }
    CallGuarded(onSuccess);
    Reports().GameEvent("ads_reward_complete");
    // A rewarded ad puts off the next ad after a button as well.
    KW::AdButtonUtility::SaveShowAdTime();
}

void SayNoAd() { PopupUtility::OpenPopupLiteMessage(CustomLocalization::Get("load_ads_fail")); }

// What stands between a request and its ad, beside the device, which every format needs.
struct Gates {
    AdFormat format;
    bool Handler::* isOn = nullptr; // null: always, also without appShowAds
    bool mustBeLoaded = false;
    bool heedsNoAds = false; // not to those who bought that, or have it for a while
    bool heedsLevel = false; // not before levelStartAds
};
// MayShow uses the row of its format without a check, so each format that is asked for needs one.
// Rewarded ads have no switch and ignore bought ad removal. Banners and medium rectangles needn't
// be loaded, because showing them is what begins their load.
const Gates AllGates[] = {
    {.format = AdFormat::REWARDED, .mustBeLoaded = true},
    {.format = AdFormat::INTERSTITIAL, .isOn = &Handler::fullAd, .mustBeLoaded = true, .heedsNoAds = true},
    {.format = AdFormat::REWARDED_INTERSTITIAL,
     .isOn = &Handler::rewardedInterAd,
     .mustBeLoaded = true,
     .heedsNoAds = true},
    {.format = AdFormat::OPENAD, .isOn = &Handler::appOpenAd, .mustBeLoaded = true, .heedsNoAds = true},
    {.format = AdFormat::BANNER, .isOn = &Handler::bannerAd, .heedsNoAds = true, .heedsLevel = true},
    {.format = AdFormat::MREC, .isOn = &Handler::mrecAd, .heedsNoAds = true, .heedsLevel = true},
    {.format = AdFormat::NATIVEAD, .isOn = &Handler::nativeAd},
};

// Which formats start with a network, and what must be on for that.
struct Start {
    AdFormat format;
    bool Handler::* isOn = nullptr; // null: always
};
// Those without a switch are loaded even while their ads are turned off; MayShow still looks at
// the switch before one is shown.
const Start AllStarts[] = {
    {AdFormat::BANNER, &Handler::bannerAd},
    {AdFormat::INTERSTITIAL},
    {AdFormat::REWARDED},
    {AdFormat::REWARDED_INTERSTITIAL},
    {AdFormat::OPENAD, &Handler::appOpenAd},
    {AdFormat::MREC, &Handler::mrecAd},
};

} // namespace

// ---- start

void AdvertisementManager::Created() {
    MonoSingleton::Created();
    // The period in ShouldShowInterAdOnWin counts from here, so it has to pass before the first ad
    // too.
    lastShowFullAdTime = DateTimeUtility::GetNow();
}

void AdvertisementManager::Started() {
    Logger::Info("isLowEndDevice={}", !IsQualified());
    // Nothing is registered on such a device, so neither remote config nor consent can start the
    // networks through this class.
    if (!IsQualified()) return Reports().CrashLog("Device Not Qualify, Dont Load Ads");
    Reports().CrashLog("Start Advertisement Manager");
    KWEventDispatcher::Register(KWEventId::RemoteConfig, {this, &AdvertisementManager::RemoteConfigEnded});
    KWEventDispatcher::Register(KWEventId::UMPAgree, {this, &AdvertisementManager::ConsentSettled});
    InternetReachability::Instance()->statusChanged += {this, &AdvertisementManager::ReachabilityChanged};
    // Makes the start of the game count like an ad, so the first ad after a button has to wait its
    // period.
    KW::AdButtonUtility::SaveShowAdTime();
}

void AdvertisementManager::RemoteConfigEnded() {
    Logger::Info("Remote config fetched! Call Init ads");
    // Logging that was switched on locally stays on, whatever the remote config says.
    Logger::Instance().enableLog = enableLog || Switches().enableDebugLog;
    Ended(Waiting::ForRemoteConfig, Waiting::ForConsent);
}

void AdvertisementManager::ConsentSettled() {
    Logger::Info("UMP agree! Call Init ads");
    Ended(Waiting::ForConsent, Waiting::ForRemoteConfig);
}

// Waits for two events in either order. From ForBoth, the end of the remote config leaves
// ForConsent; the consent then finds itself awaited, sets ForBoth again and starts the ads. The
// same event twice in a row changes nothing, and a later pair of both initializes once more.
void AdvertisementManager::Ended(Waiting forThis, Waiting forTheOther) {
    const bool wasLast = shouldInit == forThis;
    shouldInit = wasLast ? Waiting::ForBoth : forTheOther;
    if (wasLast) InitAdvertisement();
}

void AdvertisementManager::ReachabilityChanged(NetStatus status) {
    engine::LogInfo("The internet: {}", engine::NameOf(status));
    // This can come again whenever the connection returns, so InitAdvertisement has to cope with
    // being run repeatedly.
    if (status != NetStatus::NetVerified) return;
    RemoteConfig::Instance()->Init();
    UMPManager::Instance()->Init();
}

void AdvertisementManager::InitAdvertisement() {
    Reports().CrashLog("Init Advertisement Manager");
    Logger::Info("Advertisement init");
    // Begins with an empty table each time, so items of an earlier config don't linger.
    // InitAdManagers reads it without a check, so it must exist before a network starts.
    adConfigDic.emplace();
    if (Switches().adConfig) adConfigDic = Switches().adConfig->ItemsByFormat();

    if (IsNetworkEnabled(AdNetwork::MOCKUP) && Switches().showMockUpAd &&
        !adConfigDic->contains(AdFormat::NATIVEAD)) {
        (*adConfigDic)[AdFormat::NATIVEAD] = {
            {.adNetwork = AdNetwork::MOCKUP, .adFormat = AdFormat::NATIVEAD, .adUnitIds = {"mockup"}}};
        Reports().CrashLog("Init Mockup Ad");
        InitAdManagers(AdNetwork::MOCKUP);
    }
    if (IsNetworkEnabled(AdNetwork::ADMOB)) StartNetwork(AdNetwork::ADMOB);
    if (IsNetworkEnabled(AdNetwork::MAX)) StartNetwork(AdNetwork::MAX);
    Reports().CrashLog("Init Advertisement Manager Finished");
}

// Once; when it is asked for again, only its ads start anew.
void AdvertisementManager::StartNetwork(AdNetwork network) {
    NetworkState& state = networks[network];
    // A network that is running already only hands the new items to its managers.
    if (state == NetworkState::Started) return InitAdManagers(network);
    // Marks the start and reads the former state in one step. A call during the start returns, as
    // NetworkStarted will use the newest items anyway. The mark is set before Start is called, so
    // an answer that comes at once isn't overwritten.
    if (std::exchange(state, NetworkState::Starting) == NetworkState::Starting) return;
    if (network == AdNetwork::ADMOB) {
        FirstNetwork::Start({this, &AdvertisementManager::NetworkStarted, network});
    } else {
        // Subscribed before the start, so an answer given during it isn't missed.
        SecondNetwork::Instance().initialized += {this, &AdvertisementManager::NetworkStarted, network};
        SecondNetwork::Instance().Start();
    }
}

void AdvertisementManager::NetworkStarted(AdNetwork network) {
    networks[network] = NetworkState::Started;
    Reports().CrashLog("Ad network initialized: " + std::string(engine::NameOf(network)));
    InitAdManagers(network);
    // Belongs here and not in InitAdManagers, which runs again with each new config and would
    // subscribe again each time.
    if (network == AdNetwork::ADMOB)
        engine::Device::Get().foregroundChanged += {this, &AdvertisementManager::AppStateChanged};
}

void AdvertisementManager::InitAdManagers(AdNetwork network) {
    for (const Start& start : AllStarts) {
        const auto items = adConfigDic->find(start.format);
        // Formats that aren't configured or are switched off get no Init. Their managers stay
        // uninitialized and answer a Show with an immediate close.
        if (items == adConfigDic->end() || (start.isOn && !(Switches().*start.isOn))) continue;
        // Init ignores the call if this network has no item of the format, so each network can be
        // offered all of them. The bottom is the place until a Show names another.
        Manager(start.format).Init(items->second, network, AdPosition::Bottom);
    }
    Logger::Info("Ad managers initialized, adNetwork: {}", engine::NameOf(network));
}

// Creates the manager on first use, so there is one even for a format that was never started.
// Whoever needs a working one has to look at its `initialized`.
AdManager& AdvertisementManager::Manager(AdFormat format) {
    Ref<AdManager>& manager = managers[format];
    if (!manager) manager = MakeManager(format);
    return *manager;
}

Ref<AdManager> AdvertisementManager::MakeManager(AdFormat format) {
    engine::SceneObject& child = object->NewChild("ads " + std::string(engine::NameOf(format)));
    // Banner relies on this choice when it casts the manager.
    if (StandsBesideGame(format)) return child.Add<BannerAdManager>(format);
    Ref<AdManager> manager = child.Add<AdManager>(format);
    if (format == AdFormat::REWARDED) { // somebody has tapped for it, and nothing else answers
        auto& failed = manager->callbacks.onAdFailToDisplay;
        // Keeps the report that the constructor has set and adds the message. The report can be
        // called without a test because the rewarded row in Kinds names an event for it. Present
        // replaces other callbacks only, so this one lasts.
        failed = [report = failed](const std::string& id) {
            report(id);
            SayNoAd();
        };
    }
    return manager;
}

// Prefers the remote config, then the table in the resources, and falls back to an empty one, so
// the caller gets a valid reference in each case.
const AdConfig& AdvertisementManager::GetAdConfig() const {
    static const AdConfig none;
    if (Switches().adConfig && !Switches().adConfig->adConfig.empty()) return *Switches().adConfig;
    const auto shipped = engine::Resources::Load<AdConfigTable>("AdConfigTable"); // the resources keep it
    return shipped ? shipped->adConfig : none;
}

// ---- who gets ads

bool AdvertisementManager::IsNoAds() { return PlayerData::Current().noAds; }

float AdvertisementManager::GetRemainingFreeAdsTime() {
    return DateTimeUtility::SecondsUntil(PlayerData::Current().removeAds1dExpiredTime);
}

bool AdvertisementManager::IsFreeAdsTime() { return GetRemainingFreeAdsTime() > 0; }

bool AdvertisementManager::CanShowAds() {
    return !IsNoAds() && PlayerData::Current().match3Data.level >= Switches().levelStartAds &&
           Switches().appShowAds;
}

// Asking isn't without effect: if nothing is loaded, it begins a load for later. Banners are left
// out because their load also sets showOnLoaded, so a mere question could make one appear.
bool AdvertisementManager::IsAvailable(AdFormat format) {
    const auto me = Instance();
    if (!me) return false;
    AdManager& manager = me->Manager(format);
    if (manager.Available()) return true;
    // Nobody else would load again after a load has failed or an ad grew too old.
    if (manager.initialized && format != AdFormat::BANNER) manager.LoadAd();
    return false;
}

bool AdvertisementManager::MayShow(AdFormat format) {
    const Gates& gates = *engine::FindIn(AllGates, format, &Gates::format);
    if (!IsQualified()) return false;
    // A format with a switch needs appShowAds as well, so that one value turns all of these off.
    if (gates.isOn && !(Switches().appShowAds && Switches().*gates.isOn)) return false;
    if (gates.heedsNoAds && (IsNoAds() || IsFreeAdsTime())) return false;
    if (gates.heedsLevel && PlayerData::Current().match3Data.level < Switches().levelStartAds) return false;
    // Asked last, since IsAvailable may begin a load, which would be wasted on a player who gets
    // no ads.
    return !gates.mustBeLoaded || IsAvailable(format);
}

// The remote config chooses between distance in levels, time, both, or neither. With a count of 3
// and the last ad at level 10, level 12 is too early and 13 is far enough. Types other than 0, 1
// and 2 allow an ad after each win, once the checks above have passed.
bool AdvertisementManager::ShouldShowInterAdOnWin() const {
    const int level = PlayerData::Current().match3Data.level;
    if (!IsQualified() || IsNoAds() || IsFreeAdsTime()) return false;
    if (Switches().skipfullads || !Switches().fullAd || level < Switches().levelStartAds) return false;
    const bool isFarEnough = level - lastLevelShowAd >= Switches().winGameAdCount;
    const bool isLateEnough =
        (DateTimeUtility::GetNow() - lastShowFullAdTime).WholeSeconds() >= Switches().winGameAdPeriod;
    switch (Switches().winGameAdType) {
    case 0: return isFarEnough;
    case 1: return isLateEnough;
    case 2: return isFarEnough && isLateEnough;
    default: return true;
    }
}

// ---- ads that cover the screen

void AdvertisementManager::HideLoading() {
    if (adsLoading) adsLoading->Hide();
}

// Shows an ad of this format and sees to it that the requester hears of one end only, either
// `closed` or `failed`. The flag belongs to this one request and is shared by the close callback
// and the handler of exceptions: if the ad has closed before something throws, `failed` isn't
// called any more.
void AdvertisementManager::Present(AdFormat format, FullScreen ad) {
    AdManager& manager = Manager(format);
    const auto isOver = std::make_shared<bool>(false);
    manager.callbacks.onAdClose = [me = Ref(this), isOver, closed = ad.closed](const std::string&) {
        if (std::exchange(*isOver, true)) return;
        // The requester's callback below runs even if the manager is gone by then; only its own
        // bookkeeping is skipped.
        if (me) {
            me->lastShowFullAdTime = DateTimeUtility::GetNow();
            me->HideLoading();
        }
        CallGuarded(closed);
        // Closing counts, not opening, so the wait for the next ad after a button begins when the
        // player is back in the game.
        KW::AdButtonUtility::SaveShowAdTime();
    };
    // Both callbacks must be set before Show, which copies them into the adapter.
    manager.callbacks.rewardToUser = [rewarded = ad.rewarded](const std::string&) { CallGuarded(rewarded); };
    try {
        // Stays over the game until the ad closes or fails, unless it hides by itself or the
        // player closes it.
        if (adsLoading) adsLoading->Show(autoDismissAdLoading);
        Reports().CrashLog(ad.crashLog);
        manager.Show();
    } catch (const std::exception& error) {
        engine::LogError("{}: {}", ad.crashLog, error.what());
        if (std::exchange(*isOver, true)) return;
        HideLoading();
        CallGuarded(ad.failed);
    }
}

// onClose runs in both outcomes, before onSuccess or onFail, so it is the place for what must go
// on in any case.
void AdvertisementManager::ShowInterstitialAd(Action onClose, Action onSuccess, Action onFail) {
    Reports().AttributionEvent("inters_show");
    const auto refused = [=] {
        CallGuarded(onClose);
        CallGuarded(onFail);
    };
    if (!MayShow(AdFormat::INTERSTITIAL)) {
        // The requester may have opened the veil already, and no ad will come to close it.
        HideLoading();
        return refused();
    }
    // There is nothing to earn here, so closing the ad is success.
    const auto closed = [=] {
        CallGuarded(onClose);
        CallGuarded(onSuccess);
    };
    Present(AdFormat::INTERSTITIAL,
            {.crashLog = "Show Interstitial Ad", .closed = closed, .failed = refused});
}

// Falls back to a plain interstitial if this format can't be shown. There, onSuccess needs no
// reward, only the close.
void AdvertisementManager::ShowRewardedInterstitialAd(Action onClose, Action onSuccess, Action onFail) {
    if (!MayShow(AdFormat::REWARDED_INTERSTITIAL))
        return ShowInterstitialAd(std::move(onClose), std::move(onSuccess), std::move(onFail));
    // Carries the reward over to the close, so onSuccess waits until the ad is gone, and is left
    // out if no reward came before. It is shared because both callbacks outlive this call.
    const auto isRewarded = std::make_shared<bool>(false);
    const auto closed = [=] {
        CallGuarded(onClose);
        if (*isRewarded) CallGuarded(onSuccess);
    };
    const auto failed = [=] {
        CallGuarded(onClose);
        CallGuarded(onFail);
    };
    Present(AdFormat::REWARDED_INTERSTITIAL, {.crashLog = "Show Rewarded Interstitial Ad",
                                              .closed = closed,
                                              .rewarded = [=] { *isRewarded = true; },
                                              .failed = failed});
}

// onSuccess runs when the reward comes, which needn't wait for the ad to close. If the player
// leaves the ad without one, neither callback is called.
void AdvertisementManager::ShowRewardedAd(Action onSuccess, Action onFail) {
    if (MayShow(AdFormat::REWARDED)) {
        Logger::Info("Show Rewarded Ad");
        Reports().AttributionEvent("rewarded_show");
        Present(AdFormat::REWARDED, {.crashLog = "Show Rewarded Ad",
                                     .rewarded = [onSuccess] { Rewarded(onSuccess); },
                                     .failed = onFail});
        return;
    }
    HideLoading();
    CallGuarded(onFail);
    SayNoAd(); // or nobody knew why a shop opens
    // Where memory is short, the message is the whole answer and the shop stays shut.
    if (KW::DeviceQualifyManager::Instance()->IsLowMemory) return;
    Popup::Open(PopupType::PopupGemStore, {.current = Popup::CurrentPopupBehaviour::KeepShowing});
}

// If the ad is refused, only onFail runs, unlike in ShowInterstitialAd, which calls onClose too.
void AdvertisementManager::ShowAppOpenAd(Action onClose, Action onFail) {
    if (MayShow(AdFormat::OPENAD))
        return Present(AdFormat::OPENAD,
                       {.crashLog = "Show App Open Ad", .closed = onClose, .failed = onFail});
    HideLoading();
    CallGuarded(onFail);
}

// Keeps an app open ad from following a purchase or another ad that covers the screen, when the
// app returns to the foreground in the midst of it.
bool AdvertisementManager::IsScreenCovered() const {
    if (IAPManager::Instance()->IsAnyAwaited()) return true; // by the store
    return std::ranges::any_of(managers, [](const auto& each) {
        const auto& [format, manager] = each;
        // Needs no test for null, since Manager fills an entry as soon as it makes one.
        return !StandsBesideGame(format) && manager->IsShowing();
    });
}

void AdvertisementManager::AppStateChanged(bool isForeground) {
    if (!isForeground || LoadSceneUtility::CurrentSceneName().empty()) return;
    Reports().CrashLog("App back from background");
    // The manager is initialized only if the format is configured and was switched on, so
    // otherwise this ends without a failed attempt in the reports.
    if (IsScreenCovered() || !Manager(AdFormat::OPENAD).initialized) return;
    Reports().CrashLog("Trying Show App Open Ad");
    // Passed as onClose, so the return is reported once the ad has closed, and not at all if it
    // was refused.
    ShowAppOpenAd([] {
        Reports().GameEvent("BackToGame");
        Reports().AppOpenAdShown("BackToGame");
    });
}

// ---- ads beside the game

void AdvertisementManager::ShowBannerAd() {
    if (!MayShow(AdFormat::BANNER)) return;
    Reports().CrashLog("Show Banner Ad");
    // If none is loaded yet, this begins the load, and the banner appears by itself when it
    // arrives.
    Banner(AdFormat::BANNER).Show();
}

void AdvertisementManager::HideBannerAd() { Hide(AdFormat::BANNER); }
bool AdvertisementManager::IsBannerAdShowing() { return Manager(AdFormat::BANNER).IsShowing(); }

void AdvertisementManager::ShowMrecAd(AdPosition position, engine::Vec2 marginEdge) {
    if (!MayShow(AdFormat::MREC)) return;
    Reports().CrashLog("Show mrec Ad");
    Banner(AdFormat::MREC).Show(position, marginEdge);
}

void AdvertisementManager::ShowMrecAd(engine::Vec2 position) {
    if (!MayShow(AdFormat::MREC)) return;
    Reports().CrashLog("Show mrec Ad");
    Banner(AdFormat::MREC).Show(position);
}

void AdvertisementManager::HideMrecAd() { Hide(AdFormat::MREC); }

BannerAdManager& AdvertisementManager::Banner(AdFormat format) {
    // Holds for BANNER and MREC alone, the formats for which MakeManager creates a
    // BannerAdManager.
    return static_cast<BannerAdManager&>(Manager(format));
}

// Hiding keeps the adapters' ads for the next Show, where the config asks for it. Both ways set
// hideOnLoaded, so an ad that is still loading doesn't appear afterwards.
void AdvertisementManager::Hide(AdFormat format) {
    const bool hides = Switches().bannerHideInsteadOfDestroy;
    const std::string what = format == AdFormat::BANNER ? "Banner" : "mrec";
    Reports().CrashLog((hides ? "Hide " : "Destroy ") + what + " Ad");
    if (hides)
        Manager(format).Hide();
    else
        Manager(format).Destroy();
}

} // namespace game
