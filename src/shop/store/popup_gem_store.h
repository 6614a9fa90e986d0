#pragma once

#include "core/popups/popup_system.h"
#include "engine/template.h"
#include "shop/looks/gem_shop_look.h"

namespace game {

// Gems, coins and boosters for money. Every gem price that the player can't pay leads here.
class PopupGemStore : public Popup::PopupBase {
public:
    // In the order of the items.
    static constexpr const char* bundlePacks[] = {"bundle_3", "bundle_2", "bundle_1", "shop_gold_2",
                                                  "shop_gold_1"};

    GemShopLook look;

    void PurchaseButtonClick(int item);
    void ShowSeniorPopup(); // the membership, over the shop
    void PressClose() { CloseInternal(); }
    void Show() override;

private:
    bool hasAppeared = false;
};

extern const engine::Template<PopupGemStore> PopupGemStoreTemplate;

// For whoever lacks gems: what becomes of the pop-up that asked?
void OpenGemStore(Popup::CurrentPopupBehaviour asker);

} // namespace game
