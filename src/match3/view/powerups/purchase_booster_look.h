#pragma once

#include "core/popups/popup_pieces.h"

// A tool for the board is for sale: it rises out of a toolbox.
namespace game {

struct PurchaseBoosterLook {
    engine::Ref<engine::ui::Text> gemCountText, titleLabel, descriptionLabel, quantityLabel, priceLabel;
    engine::Ref<engine::ui::Image> picture; // of the tool: "ui/things/hammer"
    engine::Ref<engine::ui::Button> buy, close;
    engine::Ref<engine::ui::RectTransform> main, gems; // all but the counter, and the counter
};
PurchaseBoosterLook AddPurchaseBoosterLook(const engine::ui::Builder& place);

} // namespace game
