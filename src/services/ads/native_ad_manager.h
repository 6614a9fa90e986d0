#pragma once

#include "services/ads/ad_manager.h"
#include "services/ads/native_ad_ui.h"

namespace game {

// The native ads of one container of a screen: an ad in a layout, or a placeholder.
class NativeAdManager : public AdManager {
public:
    explicit NativeAdManager(NativeAdSettings settings);

    using AdManager::Show;
    void Show(engine::Ref<engine::SceneObject> adParent, NativeAdUIType type);
    void Hide() override;
    void Destroy() override;
    // The game's own ad may always make room for the next.
    bool IsShowing() const override { return false; }

    engine::Ref<NativeAdUI> currentAdUI;

    // Puts it there in place of an ad.
    static void PlacePlaceholder(const NativeAdSettings& settings, engine::SceneObject& adParent);

protected:
    engine::Ref<AdAdapter> MakeAdapter(AdNetwork network) override;
    void ShowInternal(AdAdapter& adapter) override;

private:
    void Refuse(const std::string& why);

    NativeAdSettings settings;
    engine::Ref<engine::SceneObject> adParent;
    NativeAdUIType type = NativeAdUIType::Big;
};

} // namespace game
