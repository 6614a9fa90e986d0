#pragma once

#include <memory>

#include "core/basics/singletons.h"
#include "services/ads/ad_view.h"
#include "services/reports/service_reports.h"

// The first ad network, played by the game itself as the services file says. Whatever it loads is an object
// that tells what becomes of it. All events come in a later frame than the call that led to them.
namespace game::FirstNetwork {

void Start(engine::Callback<> done);

struct Ad {
    std::string adUnitId;
    engine::Event<> opened, seen, clicked, closed;
    engine::Event<const std::string&> failedToPresent; // the reason
    engine::Event<const AdValue&> paid;
};

// Of the formats that cover the screen.
struct FullScreenAd : Ad, std::enable_shared_from_this<FullScreenAd> {
    bool canShow = true; // once
    void Show(AdFormat format, engine::Callback<> rewarded);
};
using Answer = engine::Callback<std::shared_ptr<FullScreenAd>, const std::string&>; // null and the reason
void Load(const std::string& adUnitId, Answer answer);

// A banner or medium rectangle. It goes when nobody holds it any more.
struct ViewAd : Ad, std::enable_shared_from_this<ViewAd> {
    ViewAd(AdFormat format, const std::string& adUnitId, const AdPlace& place);
    ~ViewAd();

    engine::Event<> loaded;
    engine::Event<const std::string&> loadFailed; // the reason
    std::string collapsible; // "top" or "bottom": it may begin larger and grow from there

    void Load();
    void Show();
    void Hide();
    void MoveTo(const AdPlace& place);

private:
    engine::Ref<AdView> view;
    bool wasSeen = false;
};

} // namespace game::FirstNetwork
