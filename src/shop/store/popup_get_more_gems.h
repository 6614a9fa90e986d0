#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/get_more_gems_look.h"

namespace game {

// Gems alone, in four sizes. They fly to its own counter, and it stays open.
class PopupGetMoreGems : public Popup::PopupBase {
public:
    static constexpr const char* gemPack[] = {"gem1", "gem2", "gem3", "gem4"};

    GetMoreGemsLook look;

    void PurchaseButtonClick(int pack);
    void PressClose() { CloseInternal(); }
    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

private:
    void Collect(int pack, int gems);
    engine::Routine CountUp(int from, int to);
};

extern const engine::Template<PopupGetMoreGems> PopupGetMoreGemsTemplate;

} // namespace game
