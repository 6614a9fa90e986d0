#pragma once

#include "core/popups/popup_pieces.h"

// Free gifts, one after the other: they stand on a shelf, and only the first is lit.
namespace game {

struct FreeGiftsLook {
    engine::Ref<engine::ui::RectTransform> mainTransform, cooldownPopup;
    engine::Ref<engine::ui::RectTransform> gemPacks; // parent of AddGiftCard
    engine::Ref<engine::ui::Text> cooldownTimeText;
    engine::Ref<engine::ui::Button> close;
};
FreeGiftsLook AddFreeGiftsLook(const engine::ui::Builder& place);

struct GiftCard {
    engine::Ref<engine::ui::Button> buttonPack;
    engine::Ref<engine::SceneObject> glow, claimedObject; // the first's light; the cover of the others
    engine::Ref<engine::SceneObject> adButton, freeButton, iapButton; // its faces: show one of them
    engine::Ref<engine::ui::Text> txtCount, price, oldPrice;
    engine::Ref<engine::ui::Image> icon;
};
GiftCard AddGiftCard(const engine::ui::Builder& build);

} // namespace game
