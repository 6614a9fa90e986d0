/*
 * Joins two ad networks to the common AdAdapter. Requests go out through StartLoad, ShowInternal
 * and HideInternal, and the networks' events bring the results back to AnswerLoad, FailLoad,
 * Showed, Closed and the callbacks. The first network gives an object for each ad, so the handlers
 * are put on each new object; the second tells of a whole format at once, so they are put on the
 * format in InitInternal and go by ad unit id. AddAdapter chooses the class for a network and
 * format from a table.
 */
#include "services/ads/network_adapters.h"

#include "engine/app.h"
#include "services/ads/first_network.h"
#include "services/ads/second_network.h"
#include "services/remote/remote_config.h"

namespace game {
namespace {

// In ticks, to be compared with a difference of UtcTicks.
constexpr int64_t OpenAdLife = 4 * 3600 * engine::TicksPerSecond;

// ---- the first network: an object for each ad

// As its revenue is reported.
std::string AdTypeOf(AdFormat format) {
    // Only formats whose reported name differs from the enum's are listed. A medium rectangle is
    // reported as a banner.
    switch (format) {
    case AdFormat::OPENAD: return "APP_OPEN_AD";
    case AdFormat::REWARDED: return "REWARDED_VIDEO";
    case AdFormat::MREC: return "BANNER";
    default: return std::string(engine::NameOf(format));
    }
}

struct FirstNetworkAdapter : AdAdapter {
    // The events belong to the single ad object, so every new one needs this before it can be
    // loaded or shown. Both opened and seen lead to Showed, so an ad that raises both gets there
    // twice.
    void Subscribe(FirstNetwork::Ad& to) {
        to.opened += {this, &FirstNetworkAdapter::Showed};
        to.seen += {this, &FirstNetworkAdapter::Showed};
        to.clicked += {this, &FirstNetworkAdapter::Clicked};
        to.closed += {this, &FirstNetworkAdapter::Closed};
        to.failedToPresent += {this, &FirstNetworkAdapter::FailedToDisplay};
        to.paid += {this, &FirstNetworkAdapter::Paid};
    }

    void Paid(const AdValue& value) {
        ServiceReports::Get().AdPaid(value, adUnitId, AdTypeOf(adConfig.adFormat));
    }
};

struct FirstFullScreenAdapter : FirstNetworkAdapter {
    using Ad = FirstNetwork::FullScreenAd;
    // The cast isn't checked: what is handed to AnswerLoad in this adapter must be an Ad of this
    // kind.
    Ad* Loaded() const { return static_cast<Ad*>(ad.get()); }

    bool Available() const override {
        if (!ad || !Loaded()->canShow) return false;
        // Only app open ads grow too old here. One with a loadTime of 10:00 can be shown until
        // just before 14:00; the other formats depend on canShow alone.
        return adConfig.adFormat != AdFormat::OPENAD ||
               engine::App::Get().clock.UtcTicks() - loadTime < OpenAdLife;
    }

protected:
    void StartLoad(const std::string& id) override {
        // The id is bound to the callback, because the answer itself brings only the ad or a
        // reason. So the result is credited to the unit that was asked for, even if another has
        // been asked for since.
        FirstNetwork::Load(id, {this, &FirstFullScreenAdapter::Answered, id});
    }

    void Answered(const std::string& id, const std::shared_ptr<Ad>& loaded, const std::string& reason) {
        if (!loaded) return FailLoad(id, reason);
        // The handlers go on before the answer is passed on, so nothing is missed if the ad is
        // shown right away.
        Subscribe(*loaded);
        AnswerLoad(id, loaded);
    }

    void ShowInternal() override {
        Loaded()->Show(adConfig.adFormat, {this, &FirstFullScreenAdapter::Rewarded});
    }

    void Rewarded() { Call(callbacks.rewardToUser, adUnitId); }
};

struct FirstViewAdapter : FirstNetworkAdapter {
    using Ad = FirstNetwork::ViewAd;
    Ad* Loaded() const { return static_cast<Ad*>(ad.get()); }

protected:
    void StartLoad(const std::string& id) override {
        // The place must be set before a load, since value() throws without one. The view waits in
        // `coming` and is subscribed to before Load, so that no answer can come too early to be
        // heard.
        coming = std::make_shared<Ad>(adConfig.adFormat, id, place.value());
        Subscribe(*coming);
        coming->loaded += {this, &FirstViewAdapter::HasLoaded};
        coming->loadFailed += {this, &FirstViewAdapter::LoadFailed};
        if (AdvertisementRemoteConfigHandler::Instance().collapsibleBannerAd)
            coming->collapsible = CollapsesTo(place.value());
        coming->Load();
    }

    // It becomes the ad only now: one that fails was never there to be shown.
    void HasLoaded() {
        // Emptying `coming` first makes a later loaded event of the same view do nothing. It also
        // lets AnswerLoad start another load without the new view being wiped out afterwards.
        if (auto answered = std::exchange(coming, nullptr)) AnswerLoad(answered->adUnitId, answered);
    }

    void LoadFailed(const std::string& reason) {
        if (auto answered = std::exchange(coming, nullptr)) FailLoad(answered->adUnitId, reason);
    }

    void ShowInternal() override {
        // The place may have changed since the view was made, so it is moved before it can be
        // seen.
        Loaded()->MoveTo(place.value());
        Loaded()->Show();
    }

    void HideInternal() override { Loaded()->Hide(); }

private:
    // Names the screen edge towards which the banner collapses. The center and any place that
    // isn't an AdPosition count as top; the positions not listed give "bottom".
    static std::string CollapsesTo(const AdPlace& place) {
        auto* position = std::get_if<AdPosition>(&place);
        if (!position) return "top";
        switch (*position) {
        case AdPosition::Top:
        case AdPosition::TopLeft:
        case AdPosition::TopRight:
        case AdPosition::Center: return "top";
        default: return "bottom";
        }
    }

    // The view that has been asked for but hasn't answered; null at other times. It is kept apart
    // from `ad`, which a load in progress leaves alone.
    std::shared_ptr<Ad> coming;
};

// ---- the second network: it keeps the ads, and tells of all of a format together

struct SecondNetworkAdapter : AdAdapter {
    static SecondNetwork& Network() { return SecondNetwork::Instance(); }
    // Here `ad` is only a copy of the AdInfo, a sign that a load has succeeded. The ad itself
    // stays with the network, which has to be initialized as well.
    bool Available() const override { return ad && !adUnitId.empty() && Network().isInitialized; }

protected:
    void InitInternal() override {
        // These events are shared by the whole format, so adapters of the same format hear of each
        // other's ads. They must be connected before the first load, or its answer goes unheard.
        auto& events = Network().Of(adConfig.adFormat);
        events.loaded += {this, &SecondNetworkAdapter::Loaded};
        events.loadFailed += {this, &SecondNetworkAdapter::FailLoad};
        events.displayed += {this, &SecondNetworkAdapter::Showed};
        events.clicked += {this, &SecondNetworkAdapter::Clicked};
        events.hidden += {this, &SecondNetworkAdapter::Closed};
        events.displayFailed += {this, &SecondNetworkAdapter::DisplayFailed};
        events.rewarded += {this, &SecondNetworkAdapter::Rewarded};
        events.paid += {this, &SecondNetworkAdapter::Paid};
    }

    // Whichever ad unit it is: the one that was asked for last may have been answered late.
    virtual void Loaded(const std::string& id, const AdInfo& info) {
        AnswerLoad(id, std::make_shared<AdInfo>(info));
    }

    void DisplayFailed(const std::string&, const std::string& reason) { FailedToDisplay(reason); }
    void Rewarded(const std::string& id, const AdInfo&) { Call(callbacks.rewardToUser, id); }
    void Paid(const std::string&, const AdInfo& info) { ServiceReports::Get().AdPaid(info, adUnitId); }
};

struct SecondFullScreenAdapter : SecondNetworkAdapter {
    bool Available() const override {
        // The network is asked too, because Show takes the id out of its ready ads at once, while
        // `ad` may still be set from the load.
        return SecondNetworkAdapter::Available() && Network().IsReady(adUnitId);
    }

protected:
    void StartLoad(const std::string& id) override { Network().Load(adConfig.adFormat, id); }
    void ShowInternal() override { Network().Show(adConfig.adFormat, adUnitId); }
};

struct SecondViewAdapter : SecondNetworkAdapter {
protected:
    void StartLoad(const std::string& id) override {
        // This both makes the view and loads it. A view that already exists under the id is
        // destroyed first.
        Network().CreateView(adConfig.adFormat, id, place.value());
    }

    // Each ad that a banner brings counts as shown.
    void Loaded(const std::string& id, const AdInfo& info) override {
        SecondNetworkAdapter::Loaded(id, info);
        // The network raises loaded again about every 30 seconds while a banner exists, so this is
        // called for each refresh. A medium rectangle isn't refreshed and is left out.
        if (adConfig.adFormat == AdFormat::BANNER) Call(callbacks.onAdShowed, id);
    }

    void ShowInternal() override {
        Network().MoveView(adUnitId, place.value());
        Network().ShowView(adConfig.adFormat, adUnitId);
    }

    void HideInternal() override { Network().HideView(adUnitId); }
    void DestroyInternal() override { Network().DestroyView(adUnitId); }
};

// ---- who has what

template <class T>
engine::Ref<AdAdapter> Add(engine::SceneObject& object) {
    return object.Add<T>();
}

struct Kind {
    AdNetwork network;
    AdFormat format;
    const char* name;
    engine::Ref<AdAdapter> (*add)(engine::SceneObject&);
};
// A pair without a row isn't offered: MAX with REWARDED_INTERSTITIAL, for instance, gives an empty
// reference. A new pair needs only a row here.
const Kind Kinds[] = {
    {AdNetwork::ADMOB, AdFormat::OPENAD, "AdmobAppOpenAdAdapter", Add<FirstFullScreenAdapter>},
    {AdNetwork::ADMOB, AdFormat::INTERSTITIAL, "AdmobInterstitialAdAdapter", Add<FirstFullScreenAdapter>},
    {AdNetwork::ADMOB, AdFormat::REWARDED, "AdmobRewardedAdAdapter", Add<FirstFullScreenAdapter>},
    {AdNetwork::ADMOB, AdFormat::REWARDED_INTERSTITIAL, "AdmobRewardedInterstitialAdAdapter",
     Add<FirstFullScreenAdapter>},
    {AdNetwork::ADMOB, AdFormat::BANNER, "AdmobBannerAdAdapter", Add<FirstViewAdapter>},
    {AdNetwork::ADMOB, AdFormat::MREC, "AdmobMrecAdAdapter", Add<FirstViewAdapter>},
    {AdNetwork::MAX, AdFormat::OPENAD, "MaxOpenAdAdapter", Add<SecondFullScreenAdapter>},
    {AdNetwork::MAX, AdFormat::INTERSTITIAL, "MaxInterstitialAdAdapter", Add<SecondFullScreenAdapter>},
    {AdNetwork::MAX, AdFormat::REWARDED, "MaxRewardedAdAdapter", Add<SecondFullScreenAdapter>},
    {AdNetwork::MAX, AdFormat::BANNER, "MaxBannerAdAdapter", Add<SecondViewAdapter>},
    {AdNetwork::MAX, AdFormat::MREC, "MaxMrecAdAdapter", Add<SecondViewAdapter>},
};

} // namespace

engine::Ref<AdAdapter> AddAdapter(engine::SceneObject& object, AdNetwork network, AdFormat format) {
    for (const Kind& kind : Kinds) {
        if (kind.network != network || kind.format != format) continue;
        // The component is added only once a row matches, so a pair that isn't found leaves the
        // object as it was.
        auto adapter = kind.add(object);
        adapter->name = kind.name;
        return adapter;
    }
    return {};
}

} // namespace game
