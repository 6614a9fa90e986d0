#pragma once

#include "core/popups/popup_pieces.h"

namespace game {

// A picture with its amount on its lower edge.
struct GoodSettings {
    std::string picture, count;
    engine::Vec2 at{0};
    float size = 130;
    Popup::Hue hue = Popup::Hue::Ink;
};
engine::ui::Made<engine::ui::Image> AddGood(const engine::ui::Builder& build, const GoodSettings& settings);

// A price that no longer holds: small, and struck out.
engine::Ref<engine::ui::Text> AddOldPrice(const engine::ui::Builder& build, engine::Vec2 at);

// How long an offer holds.
engine::ui::Made<engine::ui::Text> AddCountdown(const engine::ui::Builder& build, engine::Vec2 at);

} // namespace game
