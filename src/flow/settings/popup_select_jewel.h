#pragma once

#include <vector>

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/piece_looks_look.h"

namespace game {

// In what the board's pieces dress. A skin is bought once for gems; each that the player owns can be chosen.
class PopupSelectJewel : public Popup::PopupBase {
public:
    struct JewelUnlockView {
        std::string id; // as in JewelPackTable
        int unlockGemCost = 0;
        PieceLookTile look;
        bool isUnlocked = false;
    };
    std::vector<JewelUnlockView> jewelUnlockViews;
    std::string currentSelectedId; // as it opened

    void OnPackSelected(int index); // buys one that is locked
    void SelectButtonPress();       // on the board the level begins anew, in the new skin
    void PressClose() { CloseInternal(); }
    void Refresh() override;
    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override;

private:
    void Unlock(JewelUnlockView& view);
};

extern const engine::Template<PopupSelectJewel> PopupSelectJewelTemplate;

} // namespace game
