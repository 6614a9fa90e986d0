#pragma once

#include <functional>
#include <optional>
#include <variant>

#include "engine/component.h"
#include "services/remote/ad_config.h"

namespace game {

class AdAdapter;

// Where a banner or medium rectangle stands.
enum class AdPosition {
    Top = 0,
    Bottom = 1,
    TopLeft = 2,
    TopRight = 3,
    BottomLeft = 4,
    BottomRight = 5,
    Center = 6
};
using AdPlace = std::variant<AdPosition, engine::Vec2>; // or its top left corner, from that of the screen

// What an ad tells. Any may be missing. The text is the ad unit id, empty if there is none.
struct AdCallbacks {
    using WithId = std::function<void(const std::string& adUnitId)>;
    std::function<void(AdAdapter&)> onAdLoaded;
    WithId onAdShowed, onAdClose, onAdFailToLoad, onAdFailToDisplay, onAdClicked, rewardToUser;
};

// One network's ads of one format, one at a time. It loads the first of its ad units that has an ad, tries
// again if none has, and shows it. A network adds how that is done there:
//
//     class SomeAdapter : public AdAdapter {
//         void StartLoad(const std::string& id) override { network.Load(id, {this, &SomeAdapter::Answered}); }
//         void Answered(Ad ad) { AnswerLoad(ad.id, std::make_shared<Ad>(ad)); }
//         void ShowInternal() override { network.Show(adUnitId); }
//         bool Available() const override { return ad && network.IsReady(adUnitId); } // not once it was seen
//     };
class AdAdapter : public engine::Component {
public:
    AdCallbacks callbacks;
    std::string name; // begins its lines in the log

    void Init(const AdNetworkItem& item); // before every load
    // Goes through all ad units, up to `retryMax` times, with pauses. It ends in onAdLoaded or
    // onAdFailToLoad.
    void LoadAd();
    void Show();
    void Hide();    // these two only do something while it is showing
    void Destroy(); // and the ad is gone

    virtual bool Available() const { return ad != nullptr; }
    virtual bool IsShowing() const { return isShowingAd; }
    bool IsLoading() const { return isLoading; } // also during the pauses
    const AdNetworkItem& GetAdConfig() const { return adConfig; }

    std::optional<AdPlace> place; // of a banner or medium rectangle: needed to load and to show it

protected:
    // Asks the network for one ad. The answer is given by AnswerLoad; after a minute without one it has
    // failed.
    virtual void StartLoad(const std::string& id) = 0;
    virtual void InitInternal() {} // once
    virtual void ShowInternal() = 0;
    virtual void HideInternal() {}
    virtual void DestroyInternal() {}

    // Null if there is none. An answer that nobody waits for any more is dropped.
    void AnswerLoad(const std::string& id, std::shared_ptr<void> loaded);
    void FailLoad(const std::string& id, const std::string& reason);

    // What the networks tell of an ad that is shown.
    void Showed();
    void Clicked();
    void Closed();
    void FailedToDisplay(const std::string& reason);
    void Call(const AdCallbacks::WithId& callback, const std::string& id) const;

    AdNetworkItem adConfig;
    std::shared_ptr<void> ad; // as the network gave it
    std::string adUnitId;     // that has given it
    int64_t loadTime = 0;     // UTC ticks
    bool isShowingAd = false;

private:
    engine::Routine Load();
    engine::Routine RequestAd(); // one pass over all ad units
    engine::Routine RequestAd(std::string id);

    bool isInitialized = false, isLoading = false;
    int retryCount = 0; // failed passes since Init
    struct Answer {
        std::string id;
        std::shared_ptr<void> ad;
    };
    bool isWaiting = false;
    std::optional<Answer> answer;
};

} // namespace game
