/*
 * Runs the ads of one format over several networks. Init stores the items, whose order decides
 * which network is asked first; Show takes the first adapter that has an ad, and when that ad
 * closes, the next load begins before the requester is told. The manager's callbacks and place
 * reach an adapter through Prepare, before a load and again before a show, so a change made on the
 * manager in between has no effect on the adapter until then. Banners and medium rectangles load
 * in a routine that stops at the first network with an ad.
 */
#include "services/ads/ad_manager.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/draw/screen.h"
#include "engine/lists.h"
#include "services/ads/ad_view.h"
#include "services/ads/network_adapters.h"
#include "services/basics/logger.h"
#include "services/reports/service_reports.h"

namespace game {
namespace {

struct Kind {
    AdFormat format;
    const char* name;
    // What is reported of its ads.
    const char *loaded = "", *shown = "", *clicked = "", *loadFailed = "", *displayFailed = "";
};
// The constructor of AdManager looks its format up here and uses the row without a check, so a
// format needs a row before it can have a manager.
const Kind Kinds[] = {
    {.format = AdFormat::OPENAD, .name = "AppOpenAdManager"},
    {.format = AdFormat::BANNER, .name = "BannerAdManager"},
    {.format = AdFormat::INTERSTITIAL,
     .name = "InterstitialAdManager",
     .loaded = "ad_inter_load_success",
     .shown = "ad_inter_show",
     .clicked = "ad_inter_click",
     .loadFailed = "ad_inter_load_fail"},
    {.format = AdFormat::REWARDED,
     .name = "RewardAdManager",
     .loaded = "ads_reward_load",
     .shown = "ads_reward_show_success",
     .clicked = "ads_reward_click",
     .displayFailed = "ads_reward_show_fail"},
    {.format = AdFormat::NATIVEAD, .name = "NativeAdManager"},
    {.format = AdFormat::REWARDED_INTERSTITIAL, .name = "RewardedInterstitialAdManager"},
    {.format = AdFormat::MREC, .name = "MrecAdManager"},
};

AdCallbacks::WithId Report(const std::string& event) {
    // No callback at all, rather than one that reports nothing, so that the constructor can test
    // for it.
    if (event.empty()) return nullptr;
    return [event](const std::string&) { ServiceReports::Get().GameEvent(event); };
}

} // namespace

AdManager::AdManager(AdFormat format) : format(format) {
    const Kind& kind = *engine::FindIn(Kinds, format, &Kind::format);
    name = kind.name;
    // This callback is given an adapter instead of an id, so the report is wrapped; it ignores its
    // argument anyway.
    if (auto report = Report(kind.loaded)) callbacks.onAdLoaded = [report](AdAdapter&) { report(""); };
    callbacks.onAdShowed = Report(kind.shown);
    callbacks.onAdClicked = Report(kind.clicked);
    callbacks.onAdFailToLoad = Report(kind.loadFailed);
    callbacks.onAdFailToDisplay = Report(kind.displayFailed);
}

engine::Ref<AdAdapter> AdManager::MakeAdapter(AdNetwork network) {
    return AddAdapter(*object, network, format);
}

engine::Ref<AdAdapter> AdManager::GetAdAdapter(AdNetwork network) {
    // For a network that lacks the format the entry stays null, and MakeAdapter is asked again
    // next time. This is why the loops below test each adapter.
    auto& adapter = adapters[network];
    if (!adapter) adapter = MakeAdapter(network);
    return adapter;
}

void AdManager::Init(const std::vector<AdNetworkItem>& adConfigs, AdNetwork network,
                     const std::optional<AdPlace>& where) {
    if (!engine::Contains(adConfigs, network, &AdNetworkItem::adNetwork)) return;
    networkItems = adConfigs;
    if (where) place = where;
    initialized = true;
    if (!StandsBesideGame(format)) LoadAd(network);
    Logger::Info("{} {} has been initialized", name, engine::NameOf(network));
    ServiceReports::Get().CrashLog(name + " " + std::string(engine::NameOf(network)) +
                                   " has been initialized");
}

// ---- loading

void AdManager::Prepare(AdAdapter& adapter) {
    if (place) adapter.place = place;
    adapter.callbacks = callbacks;
    // Takes the place of the callback that was just copied. OnAdLoaded calls the manager's own one
    // itself, after it has shown what was waiting to be shown.
    adapter.callbacks.onAdLoaded = [me = engine::Ref(this)](AdAdapter& loaded) {
        if (me) me->OnAdLoaded(loaded);
    };
}

void AdManager::LoadAd(AdNetwork network) {
    if (!initialized) {
        Logger::Info("{} Ad has not been initialized", name);
        engine::Call(callbacks.onAdFailToLoad, "");
        return;
    }
    // Goes through a copy, so that a callback which runs during a load may call Init and replace
    // the list without breaking the loop.
    for (const AdNetworkItem& item : std::vector(networkItems)) {
        const auto adapter = GetAdAdapter(item.adNetwork);
        // One that is open keeps its callbacks, and its ad, until it has closed.
        if (!adapter || adapter->Available() || adapter->IsLoading() || adapter->IsShowing()) continue;
        if (network != AdNetwork::ALL && network != item.adNetwork) continue;
        adapter->Init(item);
        Prepare(*adapter);
        adapter->LoadAd();
    }
}

void AdManager::OnAdLoaded(AdAdapter& adapter) {
    if (showOnLoaded && !hideOnLoaded) Show();
    engine::Call(callbacks.onAdLoaded, adapter);
}

// ---- showing

bool AdManager::Available() const {
    // Looks without GetAdAdapter, so asking doesn't create adapters; a network that was never
    // loaded counts as having no ad.
    return std::ranges::any_of(networkItems, [&](const AdNetworkItem& item) {
        const auto found = adapters.find(item.adNetwork);
        return found != adapters.end() && found->second && found->second->Available();
    });
}

bool AdManager::IsShowing() const {
    return std::ranges::any_of(adapters, [](const auto& a) { return a.second && a.second->IsShowing(); });
}

void AdManager::Show() {
    hideOnLoaded = false;
    // Whoever asks next puts theirs in its place.
    const AdCallbacks::WithId onClose = callbacks.onAdClose;
    // Not initialized, already showing and nothing loaded all end in the call of onClose below.
    // Only a show that has begun returns early, because the adapter then calls it when the ad
    // closes.
    if (!initialized)
        Logger::Info("{} Ad has not been initialized", name);
    else if (IsShowing())
        Logger::Info("{} Ad is already showing", name);
    else if (ShowFirst(onClose))
        return;
    if (onClose) onClose("");
}

bool AdManager::ShowFirst(const AdCallbacks::WithId& onClose) {
    ServiceReports::Get().CrashLog(name + " show ad");
    for (const AdNetworkItem& item : std::vector(networkItems)) {
        const auto adapter = GetAdAdapter(item.adNetwork);
        if (!adapter || !adapter->Available()) continue;
        // Has to come before onAdClose is set, as it replaces all callbacks of the adapter. It
        // also brings in the callbacks and the place that were set on the manager since the load.
        Prepare(*adapter);
        // Holds its own copy of onClose, so a request that comes while this ad is open can't
        // redirect its end. LoadAd is virtual: a banner loads again in turn, other formats ask all
        // networks at once.
        adapter->callbacks.onAdClose = [me = engine::Ref(this), onClose](const std::string& id) {
            if (me) me->LoadAd();
            if (onClose) onClose(id);
        };
        ShowInternal(*adapter);
        adapter->Show();
        return true;
    }
    Logger::Info("{} requestShowAd error, try to load ad", name);
    LoadAd();
    return false;
}

void AdManager::Hide() {
    hideOnLoaded = true;
    for (const auto& [network, adapter] : std::map(adapters))
        if (adapter) adapter->Hide();
}

engine::Routine AdManager::IEHide(float delay) {
    hideOnLoaded = true;
    co_await engine::RealSeconds{delay};
    Logger::Info("{} hide ad after delay", name);
    Hide();
}

void AdManager::Destroy() {
    hideOnLoaded = true;
    for (const auto& [network, adapter] : std::map(adapters))
        if (adapter) adapter->Destroy();
}

// ---- banners and medium rectangles

void BannerAdManager::LoadAd() {
    // The base class logs this and reports a failed load, so no routine is started.
    if (!initialized) return AdManager::LoadAd();
    // One routine at a time; a request during a running one is covered by it.
    if (isLoading) return;
    // Only a banner appears by itself once it has loaded. A medium rectangle stays loaded until
    // the next Show.
    showOnLoaded = format == AdFormat::BANNER;
    Run(LoadInTurn());
}

engine::Routine BannerAdManager::LoadInTurn() {
    isLoading = true;
    for (const AdNetworkItem& item : std::vector(networkItems)) {
        const auto adapter = GetAdAdapter(item.adNetwork);
        if (!adapter) continue;
        try {
            // Passes over an adapter that already has an ad or shows one, and then the wait below
            // ends at once.
            AdManager::LoadAd(item.adNetwork);
        } catch (const std::exception& error) {
            engine::LogError("Error load ad: {}", error.what());
        }
        // Ends when the load has succeeded or failed, or when the adapter is gone. After a failure
        // the loop goes on with the next network.
        co_await engine::Until{[adapter] { return !adapter || !adapter->IsLoading(); }};
        if (adapter && adapter->Available()) break;
    }
    isLoading = false;
}

void BannerAdManager::Show(AdPlace where) {
    showOnLoaded = format == AdFormat::BANNER;
    // Must be set before Show, which hands it to the adapter in Prepare.
    place = where;
    Show();
}

void BannerAdManager::Show(AdPosition position, engine::Vec2 margin) {
    Show(CornerOf(position, margin, BannerSize()));
}

engine::Vec2 BannerAdManager::BannerSize() const { return SizeOf(format); }

// Works in whole density-independent pixels from the upper left, with y growing downwards. A
// screen of 1080 x 2400 pixels with 3 pixels to each is 360 x 800, and its ratio of 2.22 gives a
// bar of 45. A banner of 320 x 50 without margins at the bottom then has its corner at x = 40 / 2
// = 20 and y = 800 - 50 - 45 = 705.
engine::Vec2 BannerAdManager::CornerOf(AdPosition position, engine::Vec2 margin, engine::Vec2 size) {
    const engine::Screen& screen = engine::Screen::Get();
    const engine::Vec2 all(float(screen.width) / PixelsOfDp(), float(screen.height) / PixelsOfDp());
    // Tall screens have a bar of the system at their lower edge.
    const float bar = float(screen.height) / float(screen.width) >= 2.1f ? 45 : 0;

    const auto half = [](float room) { return float(int(room) / 2); };
    // The margin moves the middle too, towards the left: 10 turns the 20 of an unshifted banner
    // into 10.
    const float left = margin.x, middle = half(all.x - size.x) - margin.x;
    const float right = std::trunc(all.x - size.x) - margin.x;
    const float top = margin.y, bottom = std::trunc(all.y) - size.y - margin.y - bar;
    switch (position) {
    case AdPosition::Top: return {middle, top};
    case AdPosition::Bottom: return {middle, bottom};
    case AdPosition::TopLeft: return {left, top};
    case AdPosition::TopRight: return {right, top};
    case AdPosition::BottomLeft: return {left, bottom};
    case AdPosition::BottomRight: return {right, bottom};
    case AdPosition::Center: return {middle, half(all.y - size.y) - margin.y - bar};
    }
    return {0, 0};
}

} // namespace game
