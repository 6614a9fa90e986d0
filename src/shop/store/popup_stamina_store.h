#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/lives_shop_look.h"

namespace game {

// All lives for gems, or one for an ad.
class PopupStaminaStore : public Popup::PopupBase {
public:
    LivesShopLook look;
    int gemPrice = 50;

    void Refill();
    void ReceiveLife();
    void UpdateStamina(); // from the player's record, which settles what the clock owes
    void PressClose() { CloseInternal(); }

    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void Enabled() override;
    void Focused(bool) override { UpdateStamina(); }
    void Paused(bool) override { UpdateStamina(); }

private:
    engine::Routine CountDown();
    void End();
};

extern const engine::Template<PopupStaminaStore> PopupStaminaStoreTemplate;

// For whoever lacks a life: the pop-up that asked comes back after it.
void OpenStaminaStore();

} // namespace game
