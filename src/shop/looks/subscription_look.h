#pragma once

#include "core/popups/popup_pieces.h"

// The membership: a golden key, and what it opens.
namespace game {

struct SubscriptionLook {
    engine::Ref<engine::ui::Text> subscriptionText, priceText;
    engine::Ref<engine::ui::Button> buyButton, policy, close;
    engine::Ref<engine::SceneObject> boughtTag;
};
SubscriptionLook AddSubscriptionLook(const engine::ui::Builder& place);

} // namespace game
