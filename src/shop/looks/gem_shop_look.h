#pragma once

#include "core/popups/popup_pieces.h"

// The gem shop: a market stall. The chick sits in the best basket; only that one's price is green.
namespace game {

struct GemShopLook {
    struct Item {
        engine::Ref<engine::SceneObject> card;
        engine::Ref<engine::ui::Button> buyButton;
        engine::Ref<engine::ui::Text> priceText;
    } items[5]; // of PopupGemStore::bundlePacks
    engine::Ref<engine::ui::Text> gemCountText;
    engine::Ref<engine::ui::Button> membership, closeButton;
};
GemShopLook AddGemShopLook(const engine::ui::Builder& place);

} // namespace game
