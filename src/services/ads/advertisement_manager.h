#pragma once

#include <functional>

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"
#include "services/ads/ad_manager.h"
#include "services/ads/ads_loading.h"
#include "services/ads/native_ad_manager.h"
#include "services/basics/services_file.h"

namespace game {

// The one way to ads for the whole game. It starts the networks when the remote settings have been fetched
// and consent is settled, and says no for those who bought that. Whoever asks for an ad hands over what must
// happen afterwards, whatever has become of the asker: plain functions that hold values and Refs. Any may be
// missing.
//
//     auto ads = AdvertisementManager::Instance();
//     ads->ShowInterstitialAd([] { LoadSceneUtility::LoadScene("Match3Game"); });
class AdvertisementManager : public MonoSingleton<AdvertisementManager> {
public:
    using Action = std::function<void()>;

    // Success when the reward is granted; an ad that is closed early calls nothing. Without an ad: fail, a
    // message, and then the gem store.
    void ShowRewardedAd(Action onAdSuccessEvent, Action onAdFailEvent = nullptr);
    // Close once, always; then success if an ad was to be shown, else fail.
    void ShowInterstitialAd(Action onAdCloseEvent, Action onAdSuccessEvent = nullptr,
                            Action onAdFailEvent = nullptr);
    // The same, but success only with the reward; without such an ad it is an interstitial.
    void ShowRewardedInterstitialAd(Action onAdCloseEvent, Action onAdSuccessEvent = nullptr,
                                    Action onAdFailEvent = nullptr);
    void ShowAppOpenAd(Action onAdCloseEvent, Action onAdFailEvent = nullptr); // one of the two

    void ShowBannerAd(); // as soon as it is loaded
    void HideBannerAd();
    bool IsBannerAdShowing();

    // A medium rectangle, if one is loaded. Lengths are density-independent pixels.
    void ShowMrecAd(AdPosition position, engine::Vec2 marginEdge);
    void ShowMrecAd(engine::Vec2 position); // of its top left corner
    void ShowMrecAdOverBanner() { ShowMrecAd(AdPosition::Bottom, {0, 60}); }
    void HideMrecAd();

    // An ad that the game draws itself, in a container of a screen, some time from now. Until it is there,
    // and where there is none, a placeholder fills the container.
    void ShowNativeAd(engine::Ref<engine::SceneObject> adParent, NativeAdUIType type, float delayTime);
    void InitNativeAd(engine::Ref<engine::SceneObject> adParent); // without showing one
    engine::Ref<NativeAdManager> GetNativeAdManager(engine::Ref<engine::SceneObject> adParent) const;
    void HideAllNativeAd();
    void DestroyAllNativeAd();
    NativeAdSettings nativeAdSettings = NativeAdSettings::Usual();

    // Whether the level that was just won is followed by an interstitial. Whoever shows it then sets the
    // level at which it was shown.
    bool ShouldShowInterAdOnWin() const;
    int lastLevelShowAd = 1;

    // For buttons that offer an ad. If none is loaded, asking starts a load; a banner waits for its show.
    static bool IsRewardedVideoAvailable() { return IsAvailable(AdFormat::REWARDED); }
    static bool IsInterstitialAvailable() { return IsAvailable(AdFormat::INTERSTITIAL); }
    static bool IsRewardedInterstitialAdAvailable() { return IsAvailable(AdFormat::REWARDED_INTERSTITIAL); }
    static bool IsOpenAdAvailable() { return IsAvailable(AdFormat::OPENAD); }
    static bool IsBannerAvailable() { return IsAvailable(AdFormat::BANNER); }

    static bool CanShowAds();               // at this level, to this player
    static bool IsNoAds();                  // the player bought that
    static bool IsFreeAdsTime();            // or has it for a while
    static float GetRemainingFreeAdsTime(); // seconds

    // The table in force.
    const AdConfig& GetAdConfig() const;
    bool IsNetworkEnabled(AdNetwork network) const { return GetAdConfig().IsNetworkEnabled(network); }
    // The items of each format as they were when the networks started; none before.
    std::optional<std::map<AdFormat, std::vector<AdNetworkItem>>> adConfigDic;
    AdManager& Manager(AdFormat format);

    engine::Ref<AdsLoading> adsLoading; // may be missing
    bool autoDismissAdLoading = true;
    bool enableLog = false; // whatever the remote settings say

    void Created() override;
    void Started() override;

private:
    static bool IsAvailable(AdFormat format);
    bool MayShow(AdFormat format);

    // The game hands a full-screen ad over; `closed` comes once, whatever happens.
    struct FullScreen {
        std::string crashLog;
        Action closed, rewarded;
        Action failed; // it couldn't be handed over
    };
    void Present(AdFormat format, FullScreen ad);
    void HideLoading();
    bool IsScreenCovered() const; // by an ad, or the store
    engine::Ref<AdManager> MakeManager(AdFormat format);
    BannerAdManager& Banner(AdFormat format);
    void Hide(AdFormat format);

    engine::Routine ShowNativeAdLater(engine::Ref<engine::SceneObject> adParent, NativeAdUIType type,
                                      float delayTime);

    void RemoteConfigEnded();
    void ConsentSettled();
    enum class Waiting { ForBoth = 0, ForRemoteConfig = 1, ForConsent = 2 };
    void Ended(Waiting forThis, Waiting forTheOther); // the second of them starts the networks
    void ReachabilityChanged(NetStatus status);
    void AppStateChanged(bool isForeground);
    void InitAdvertisement();
    void StartNetwork(AdNetwork network);
    void NetworkStarted(AdNetwork network);
    void InitAdManagers(AdNetwork network);

    Waiting shouldInit = Waiting::ForBoth;
    DateTime lastShowFullAdTime; // local
    std::map<AdFormat, engine::Ref<AdManager>> managers;
    std::vector<std::pair<engine::Ref<engine::SceneObject>, engine::Ref<NativeAdManager>>> nativeAdManagers;
    enum class NetworkState { Off, Starting, Started };
    std::map<AdNetwork, NetworkState> networks;
};

} // namespace game
