#pragma once

#include <functional>

#include "match3/view/powerups/powerups_db.h"
#include "match3/view/powerups/purchase_booster_look.h"

namespace ZVMatch3 {

// Sells a few of what helps in a level, for the money of the room and car screens. It lies over the current
// screen without being on the stack. No screen opens it: in a level PopupPurchaseBooster sells them, for
// gems.
class BuyPowerupDialog : public engine::Component {
public:
    struct InitArguments {
        const PowerupsDB::PowerupDefinition* powerup = nullptr;
        std::function<void(bool isBought)> onSuccess;
    };
    game::PurchaseBoosterLook look;

    static void Show(const InitArguments& initArguments); // nothing happens where there is no such dialog
    void ButtonCallback_OnBuy();
    void ButtonCallback_OnClose();

private:
    void Init(const InitArguments& initArguments);
    void Close(bool isBought);

    InitArguments initArguments;
};

extern const engine::Template<BuyPowerupDialog> BuyPowerupDialogTemplate;

} // namespace ZVMatch3
