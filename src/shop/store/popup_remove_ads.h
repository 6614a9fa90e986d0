#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/television_look.h"

namespace game {

// Sells a game without ads that nobody asked for.
class PopupRemoveAds : public Popup::PopupBase {
public:
    static constexpr const char* productId = "no_ads";

    TelevisionLook look;

    void PressBuyButton();
    void PressClose() { CloseInternal(); }
    void Show() override;
};

extern const engine::Template<PopupRemoveAds> PopupRemoveAdsTemplate;

} // namespace game
