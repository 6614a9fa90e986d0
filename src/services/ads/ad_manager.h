#pragma once

#include "services/ads/ad_adapter.h"

namespace game {

// Those that don't cover the screen.
constexpr bool StandsBesideGame(AdFormat format) {
    return format == AdFormat::BANNER || format == AdFormat::MREC;
}

// All ads of one format. It has an adapter for each network, lets them load, shows the first that has an ad,
// and loads again when that closes.
class AdManager : public engine::Component {
public:
    explicit AdManager(AdFormat format);

    const AdFormat format;
    AdCallbacks callbacks;
    std::optional<AdPlace> place;
    bool showOnLoaded = false, hideOnLoaded = false; // the latter counts more: nobody wants it any longer
    bool initialized = false;

    // The format's items, in the order in which they are asked, when this network has started. Ignored if the
    // network has none of them. It loads at once what will cover the screen.
    virtual void Init(const std::vector<AdNetworkItem>& adConfigs, AdNetwork network,
                      const std::optional<AdPlace>& where = {});
    virtual void LoadAd() { LoadAd(AdNetwork::ALL); }
    void LoadAd(AdNetwork network);
    // Ends in one onAdClose: that of the ad, or one without an id at once if none can be shown.
    virtual void Show();
    virtual void Hide();
    engine::Routine IEHide(float delay); // after so many seconds; what loads meanwhile isn't shown
    virtual void Destroy();

    virtual bool IsShowing() const;
    bool Available() const;

protected:
    virtual engine::Ref<AdAdapter> MakeAdapter(AdNetwork network); // none for a network that lacks the format
    virtual void ShowInternal(AdAdapter&) {}                       // just before it shows
    void OnAdLoaded(AdAdapter& adapter);
    engine::Ref<AdAdapter> GetAdAdapter(AdNetwork network);
    void Prepare(AdAdapter& adapter);

    std::string name; // begins its lines in the log
    std::vector<AdNetworkItem> networkItems;

private:
    // The first ad that is loaded; false if there is none, which begins a load.
    bool ShowFirst(const AdCallbacks::WithId& onClose);

    std::map<AdNetwork, engine::Ref<AdAdapter>> adapters;
};

// The ads that stand beside the game. They load when they are first shown, one network after the other.
class BannerAdManager : public AdManager {
public:
    using AdManager::AdManager;

    void LoadAd() override;
    using AdManager::Show;
    void Show(AdPlace where);
    void Show(AdPosition position, engine::Vec2 margin); // in density-independent pixels, as all of this

    engine::Vec2 BannerSize() const;
    // The top left corner of an ad of this size.
    static engine::Vec2 CornerOf(AdPosition position, engine::Vec2 margin, engine::Vec2 size);

private:
    engine::Routine LoadInTurn();

    bool isLoading = false;
};

} // namespace game
