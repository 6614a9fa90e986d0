#pragma once

#include "core/popups/popup_pieces.h"

// Gems alone, in four sizes, on a market stall.
namespace game {

struct GetMoreGemsLook {
    engine::Ref<engine::ui::RectTransform> mainTransform;
    struct Pack {
        engine::Ref<engine::ui::Image> icon;
        engine::Ref<engine::ui::Text> countText, priceText;
        engine::Ref<engine::ui::Button> buyButton;
    } gemPack[4];
    engine::Ref<engine::ui::Text> gemCountText;
    engine::Ref<engine::ui::Image> gemImage; // gems fly to it
    engine::Ref<engine::ui::Button> close;
};
GetMoreGemsLook AddGetMoreGemsLook(const engine::ui::Builder& place);

} // namespace game
