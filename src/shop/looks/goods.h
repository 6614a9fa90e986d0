#pragma once

#include "core/popups/popup_pieces.h"
#include "rewards/reward_type.h"

namespace game {

// A picture with its amount on its lower edge.
struct GoodSettings {
    std::string picture, count;
    engine::Vec2 at{0};
    float size = 130;
    Popup::Hue hue = Popup::Hue::Ink;
};
// As goods look everywhere: of coins and gems the more, the larger their heap. Ask the rules for what there
// is to get, and say here only where it stands:
//
//     GoodSettings good = GoodOf(SpinUtility::PrizeAt(0));
//     good.at = {0, 20};
//     AddGood(petal, good);
GoodSettings GoodOf(const Reward& reward);
engine::ui::Made<engine::ui::Image> AddGood(const engine::ui::Builder& build, const GoodSettings& settings);

// A price that no longer holds: small, and struck out.
engine::Ref<engine::ui::Text> AddOldPrice(const engine::ui::Builder& build, engine::Vec2 at);

// How many gems the player has.
struct GemCounter {
    engine::Ref<engine::ui::Image> gem; // new ones fly to it
    engine::Ref<engine::ui::Text> count;
};
GemCounter AddGemCounter(const engine::ui::Builder& build, engine::Vec2 at);

// How long an offer holds.
engine::ui::Made<engine::ui::Text> AddCountdown(const engine::ui::Builder& build, engine::Vec2 at);

} // namespace game
