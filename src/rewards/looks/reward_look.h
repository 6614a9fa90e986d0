#pragma once

#include "core/popups/popup_pieces.h"

// Something was won: a gift opens, and what is in it floats above. The goods themselves are items in the
// world, which the pop-up places.
namespace game {

struct RewardLook {
    engine::Ref<engine::ui::Image> darkBgImage;   // over the whole screen; touches on it collect
    engine::Ref<engine::ui::Text> title;          // on the ribbon
    engine::Ref<engine::SceneObject> titleRibbon; // hidden until there is a title
    engine::Ref<engine::ui::RectTransform> gift;  // everything but the darkness
    engine::Ref<engine::ui::Text> hint;           // "tap to continue"
};
RewardLook AddRewardLook(const engine::ui::Builder& place);

} // namespace game
