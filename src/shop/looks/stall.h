#pragma once

#include <functional>

#include "core/popups/popup_pieces.h"

namespace game {

// A market stall with the sign "Shop". `fill` puts the goods before its boards, 1340 x 800 around {0, -60};
// posts and awning stand before them. More may stand on it.
engine::ui::Builder AddStall(const engine::ui::Builder& place,
                             const std::function<void(const engine::ui::Builder& stall)>& fill);

} // namespace game
