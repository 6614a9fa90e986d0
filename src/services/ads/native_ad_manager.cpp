/*
 * Shows a native ad inside a container by replacing its children, first with a placeholder and
 * then with a layout for the wanted type. The public Show records container and type, and
 * ShowInternal uses them once an adapter has an ad, creating the layout and handing it to the
 * adapter to fill. Both check the container, since it may change or vanish in between.
 */
#include "services/ads/native_ad_manager.h"

#include "services/ads/mock_up_native_ad.h"
#include "services/basics/logger.h"
#include "services/reports/service_reports.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

namespace {

void Clear(const SceneObject& container) {
    // Loops over a copy of the child list, so destroying a child can't disturb the iteration.
    for (SceneObject* child : std::vector(container.Children())) engine::Destroy(child);
}

} // namespace

NativeAdManager::NativeAdManager(NativeAdSettings s) : AdManager(AdFormat::NATIVEAD), settings(std::move(s)) {
    showOnLoaded = true;
}

Ref<AdAdapter> NativeAdManager::MakeAdapter(AdNetwork network) {
    // Only MOCKUP gets an adapter; for other networks the Ref is empty.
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
    // A refused show still reports a close, so whoever waits for it can go on.
    engine::Call(callbacks.onAdClose, "");
}

void NativeAdManager::Show(Ref<SceneObject> container, NativeAdUIType wanted) {
    if (!container) return;
    adParent = container;
    type = wanted;
    currentAdUI = {};
    Clear(*adParent);
    // Placed before the checks below, so a refused show still leaves the container filled.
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
        // Clear has already emptied the container, so the placeholder is put back.
        return PlacePlaceholder(settings, *adParent);
    }
    currentAdUI = engine::Instantiate(*layout, adParent.Get());
    static_cast<MockUpNativeAdAdapter&>(adapter).nativeAdUI = currentAdUI; // MakeAdapter makes no others
}

void NativeAdManager::Hide() {
    AdManager::Hide();
    // The layout is only switched off here; Destroy removes it, and the next ShowInternal builds a
    // new one.
    if (currentAdUI) currentAdUI->object->SetActive(false);
}

void NativeAdManager::Destroy() {
    AdManager::Destroy();
    if (currentAdUI) engine::Destroy(currentAdUI->object);
    currentAdUI = {};
}

} // namespace game
