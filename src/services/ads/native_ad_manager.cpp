#include "services/ads/native_ad_manager.h"

#include "services/ads/advertisement_manager.h"
#include "services/ads/mock_up_native_ad.h"
#include "services/basics/logger.h"
#include "services/reports/service_reports.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

namespace {

void Clear(const SceneObject& container) {
    const std::vector<SceneObject*> children = container.Children();
    for (SceneObject* child : children) engine::Destroy(child);
}

} // namespace

NativeAdManager::NativeAdManager(NativeAdSettings s) : AdManager(AdFormat::NATIVEAD), settings(std::move(s)) {
    showOnLoaded = true;
}

Ref<AdAdapter> NativeAdManager::MakeAdapter(AdNetwork network) {
    if (network != AdNetwork::MOCKUP) return {};
    const auto adapter = object->Add<MockUpNativeAdAdapter>();
    adapter->name = "MockUpNativeAdAdapter";
    return adapter;
}

void NativeAdManager::PlacePlaceholder(const NativeAdSettings& settings, SceneObject& adParent) {
    if (settings.placeholderUI) engine::Instantiate(settings.placeholderUI, &adParent);
}

void NativeAdManager::Refuse(const std::string& why) {
    Logger::Info("{} {}", name, why);
    engine::Call(callbacks.onAdClose, "");
}

void NativeAdManager::Show(Ref<SceneObject> container, NativeAdUIType wanted) {
    if (!container) return;
    adParent = container;
    type = wanted;
    currentAdUI = {};
    Clear(*adParent);
    PlacePlaceholder(settings, *adParent);
    if (!initialized) return Refuse("Ad has not been initialized");
    if (!settings.GetTemplate(type))
        return Refuse("has no layout of type " + std::string(engine::NameOf(type)));
    if (!adParent->IsActive()) return Refuse("parent object not active or visible");
    showOnLoaded = true;
    Show();
}

void NativeAdManager::ShowInternal(AdAdapter& adapter) {
    const auto* layout = settings.GetTemplate(type);
    if (!layout || !adParent) return;
    Clear(*adParent);
    if (!adParent->IsActive()) {
        Logger::Info("{} parent object not active or visible", name);
        return PlacePlaceholder(settings, *adParent);
    }
    currentAdUI = engine::Instantiate(*layout, adParent.Get());
    if (auto* mockUp = dynamic_cast<MockUpNativeAdAdapter*>(&adapter)) mockUp->nativeAdUI = currentAdUI;
}

void NativeAdManager::Hide() {
    AdManager::Hide();
    if (currentAdUI) currentAdUI->object->SetActive(false);
}

void NativeAdManager::Destroy() {
    AdManager::Destroy();
    if (currentAdUI) engine::Destroy(currentAdUI->object);
    currentAdUI = {};
}

// ---- the facade's part

Ref<NativeAdManager> AdvertisementManager::GetNativeAdManager(const Ref<SceneObject>& adParent) const {
    for (const auto& [container, manager] : nativeAdManagers)
        if (adParent && container == adParent) return manager;
    return {};
}

void AdvertisementManager::InitNativeAd(Ref<SceneObject> adParent) {
    if (!adParent || GetNativeAdManager(adParent)) return;
    const bool hasAds = adConfigDic && adConfigDic->contains(AdFormat::NATIVEAD);
    if (hasAds || !adConfigDic) NativeAdManager::PlacePlaceholder(nativeAdSettings, *adParent);
    if (!hasAds) return;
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
    if (!manager || !adParent) co_return;
    ServiceReports::Get().CrashLog("Show native ad " + std::string(engine::NameOf(type)));
    manager->Show(adParent, type);
}

void AdvertisementManager::HideAllNativeAd() {
    ServiceReports::Get().CrashLog("Hide all native ad");
    for (const auto& [container, manager] : std::vector(nativeAdManagers))
        if (manager) manager->Hide();
}

void AdvertisementManager::DestroyAllNativeAd() {
    ServiceReports::Get().CrashLog("Destroy all native ad");
    for (const auto& [container, manager] : std::exchange(nativeAdManagers, {}))
        if (manager) engine::Destroy(manager->object);
}

} // namespace game
