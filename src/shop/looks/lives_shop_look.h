#pragma once

#include <vector>

#include "core/popups/popup_pieces.h"

// The lives shop: a medicine cabinet with the hearts that are left.
namespace game {

struct LivesShopLook {
    std::vector<engine::Ref<engine::ui::Image>> hearts; // six; ShowHearts
    engine::Ref<engine::ui::Text> staminaTimeText, staminaCountText, txtGemPrice;
    engine::Ref<engine::ui::Button> refill, lifeByAd, close;
};
LivesShopLook AddLivesShopLook(const engine::ui::Builder& place);
void ShowHearts(const LivesShopLook& look, int count, int most);

} // namespace game
