/*
 * Gives each container its own NativeAdManager and takes it from request to removal. ShowNativeAd
 * starts a routine that waits, lets InitNativeAd create the manager if the container has none,
 * initialises it on first use and then shows the ad. The pairs in nativeAdManagers are the shared
 * state through which managers are found, hidden and destroyed. No manager is created until
 * adConfigDic exists and lists native ads.
 */
#include "engine/app.h"
#include "services/ads/advertisement_manager.h"
#include "services/ads/native_ad_manager.h"
#include "services/basics/logger.h"
#include "services/reports/service_reports.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

Ref<NativeAdManager> AdvertisementManager::GetNativeAdManager(Ref<SceneObject> adParent) const {
    for (const auto& [container, manager] : nativeAdManagers)
        if (adParent && container == adParent) return manager;
    return {};
}

void AdvertisementManager::InitNativeAd(Ref<SceneObject> adParent) {
    // A second call for the same container does nothing, so it gets neither another manager nor
    // another placeholder.
    if (!adParent || GetNativeAdManager(adParent)) return;
    const bool hasAds = adConfigDic && adConfigDic->contains(AdFormat::NATIVEAD);
    if (hasAds || !adConfigDic) NativeAdManager::PlacePlaceholder(nativeAdSettings, *adParent);
    if (!hasAds) return;
    // Drops pairs whose container or manager is gone, so dead entries don't pile up as screens
    // come and go.
    std::erase_if(nativeAdManagers, [](const auto& each) { return !each.first || !each.second; });
    Logger::Info("NativeAdManager create object and init");
    nativeAdManagers.emplace_back(adParent,
                                  object->NewChild("NativeAdManager").Add<NativeAdManager>(nativeAdSettings));
}

void AdvertisementManager::ShowNativeAd(Ref<SceneObject> adParent, NativeAdUIType type, float delayTime) {
    if (adParent && adConfigDic && MayShow(AdFormat::NATIVEAD))
        Run(ShowNativeAdLater(adParent, type, delayTime));
}

engine::Routine AdvertisementManager::ShowNativeAdLater(Ref<SceneObject> adParent, NativeAdUIType type,
                                                        float delayTime) {
    if (!adConfigDic->contains(AdFormat::NATIVEAD)) {
        NativeAdManager::PlacePlaceholder(nativeAdSettings, *adParent);
        co_return;
    }
    co_await engine::Seconds{delayTime};
    InitNativeAd(adParent);
    const auto manager = GetNativeAdManager(adParent);
    if (!manager) co_return;
    if (!manager->initialized) manager->Init((*adConfigDic)[AdFormat::NATIVEAD], AdNetwork::ADMOB);
    co_await engine::Seconds{0.5};
    // Either may have been destroyed during the wait, so both Refs are checked again before use.
    if (!manager || !adParent) co_return;
    ServiceReports::Get().CrashLog("Show native ad " + std::string(engine::NameOf(type)));
    manager->Show(adParent, type);
}

void AdvertisementManager::HideAllNativeAd() {
    ServiceReports::Get().CrashLog("Hide all native ad");
    // Loops over a copy, so a change to nativeAdManagers while a manager hides can't invalidate
    // the iteration.
    for (const auto& [container, manager] : std::vector(nativeAdManagers))
        if (manager) manager->Hide();
}

void AdvertisementManager::DestroyAllNativeAd() {
    ServiceReports::Get().CrashLog("Destroy all native ad");
    for (const auto& [container, manager] : std::exchange(nativeAdManagers, {}))
        if (manager) engine::Destroy(manager->object);
}

} // namespace game
