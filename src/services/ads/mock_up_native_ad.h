#pragma once

#include "services/ads/ad_adapter.h"
#include "services/ads/native_ad_ui.h"

namespace game {

// The game's own ad, with pictures of its assets.
struct MockUpNativeAd {
    std::string icon, adChoicesLogo;
    std::vector<std::string> images; // one of them, by chance, at each show
    std::string headline, cta, advertiser, body;
    std::string url;
    FIELDS(icon, adChoicesLogo, images, headline, cta, advertiser, body, url)
};

struct MockUpNativeAdSettings {
    MockUpNativeAd mockUpNativeAd;
    static const MockUpNativeAdSettings* Instance(); // the first such asset; may be none
    FIELDS(mockUpNativeAd)
};

// Fills a layout with it.
class MockUpNativeAdAdapter : public AdAdapter {
public:
    engine::Ref<NativeAdUI> nativeAdUI; // a new one for every show

protected:
    void StartLoad(const std::string& id) override;
    void ShowInternal() override;
    void HideInternal() override;
    void DestroyInternal() override;

private:
    engine::Routine Answer(std::string id);
};

} // namespace game
