#pragma once

#include <string>

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/piggy_bank_look.h"

namespace game {

// Shows the pig, and sells it when it has enough.
class PopupPiggyBank : public Popup::PopupBase {
public:
    PiggyBankLook look;

    void PressPlayButton(); // to the next level, which fills it
    void PressBuyButton();
    void PressClose() { CloseInternal(); }
    void Show() override;

private:
    void ShowPig();

    std::string productId; // of the pig that is shown
};

extern const engine::Template<PopupPiggyBank> PopupPiggyBankTemplate;

} // namespace game
