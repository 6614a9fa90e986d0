#pragma once

#include <set>

#include "core/basics/singletons.h"
#include "services/ads/ad_view.h"
#include "services/reports/service_reports.h"

namespace game {

// The second ad network, played by the game itself as the services file says. It keeps all ads inside and
// knows them by their ad unit ids; what becomes of them is told for a whole format together, in a later frame
// than the call that led to it.
class SecondNetwork : public Singleton<SecondNetwork> {
public:
    void Start();
    bool isInitialized = false;
    engine::Event<> initialized;

    struct Events {
        using Told = engine::Event<const std::string&, const AdInfo&>;        // of this ad unit id
        using Failed = engine::Event<const std::string&, const std::string&>; // and the reason
        Told loaded, displayed, clicked, hidden, paid, rewarded;
        Failed loadFailed, displayFailed;
    };
    Events& Of(AdFormat format) { return events[format]; }

    // ---- what covers the screen
    void Load(AdFormat format, const std::string& id);
    bool IsReady(const std::string& id) const { return ready.contains(id); }
    void Show(AdFormat format, const std::string& id);

    // ---- banners and medium rectangles: made once, loaded by that, and not to be seen until they are shown
    void CreateView(AdFormat format, const std::string& id, const AdPlace& place);
    void MoveView(const std::string& id, const AdPlace& place);
    void ShowView(AdFormat format, const std::string& id);
    void HideView(const std::string& id);
    void DestroyView(const std::string& id);

private:
    void AnswerLoad(AdFormat format, const std::string& id, std::function<void()> filled);
    void RefreshLater(AdFormat format, const std::string& id);

    std::map<AdFormat, Events> events;
    std::set<std::string> ready;
    std::map<std::string, engine::Ref<AdView>> views;
};

} // namespace game
