#pragma once

#include "core/popups/popup_pieces.h"

// The wheel is a flower in a pot, and a bee points at the prize. Beside it a signpost offers the spins.
namespace game {

struct WheelLook {
    engine::Ref<engine::ui::RectTransform> spinCircle; // turn it; the prizes stay upright
    struct Prize {
        engine::Ref<engine::ui::Image> picture;
        engine::Ref<engine::ui::Text> count;
    } prizes[8]; // the i-th is 45 i + 22.5 degrees clockwise from the bee
    engine::Ref<engine::ui::RectTransform> availablePopup, cooldownPopup; // at one place: show one of them
    engine::Ref<engine::ui::Button> spin, spinForGems, spinAdsButton, close;
    engine::Ref<engine::ui::Text> cooldownTimeText, freeTimesLeftText, spinGemPrice;
    engine::Ref<Popup::Chick> chick;
};
WheelLook AddWheelLook(const engine::ui::Builder& place);

} // namespace game
