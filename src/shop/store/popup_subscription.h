#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/subscription_look.h"

namespace game {

// Offers the membership.
class PopupSubscription : public Popup::PopupBase {
public:
    static constexpr const char* productId = "vip_member";

    SubscriptionLook look;

    void BuyButtonPress();
    void PolicyButton(); // what becomes of the player's data
    void PressClose() { CloseInternal(); }
    void Refresh() override;
    void Show() override { AnimateShow(); }
};

extern const engine::Template<PopupSubscription> PopupSubscriptionTemplate;

} // namespace game
