#pragma once

#include "core/popups/popup_pieces.h"

// The wheel is a flower in a pot, and a bee points at the prize. Beside it a signpost offers the spins.
namespace game {

struct WheelLook {
    // Turn it: the prizes stay upright. The first is at the bee.
    engine::Ref<engine::ui::RectTransform> spinCircle;
    engine::Ref<engine::ui::RectTransform> availablePopup, cooldownPopup; // at one place: show one of them
    engine::Ref<engine::ui::Button> spin, spinForGems, spinAdsButton, close;
    engine::Ref<engine::ui::Text> cooldownTimeText, freeTimesLeftText, spinGemPrice;
};
WheelLook AddWheelLook(const engine::ui::Builder& place);

} // namespace game
