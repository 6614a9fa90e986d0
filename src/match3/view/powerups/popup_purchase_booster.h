#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/ui_edge_snap_position.h"
#include "engine/template.h"
#include "match3/view/powerups/powerups_db.h"
#include "match3/view/powerups/purchase_booster_look.h"
#include "rewards/reward_type.h"

namespace game {

// Sells a pack of one booster for gems. Whoever opens it calls SetData and hears by the accept event, once,
// whether it was bought: a bool.
class PopupPurchaseBooster : public Popup::PopupBase {
public:
    PurchaseBoosterLook look;
    UIEdgeSnapPosition gemSnapPos; // the counter of gems comes from above

    void SetData(const ZVMatch3::PowerupsDB::PowerupDefinition& powerup);
    // The same for other boosters, with texts as they are to be read.
    void SetData(Reward pack, int cost, const std::string& title, const std::string& description,
                 const std::string& picture);
    void ButtonCallback_OnPressed(); // buys
    void ButtonCallback_OnHide();

    void Refresh() override;
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    void Answer(bool isBought);

    Reward pack; // none before SetData
    int price = 0;
    bool isAnswered = false;
};

extern const engine::Template<PopupPurchaseBooster> PurchaseBooster;

} // namespace game
