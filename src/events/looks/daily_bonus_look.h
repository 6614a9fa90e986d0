#pragma once

#include "core/popups/popup_pieces.h"

// The daily bonus: a house with a window for each day. Today's is lit.
namespace game {

struct DayWindow {
    engine::Ref<engine::ui::Button> claim;        // the window itself
    engine::Ref<engine::SceneObject> selectImage; // the light of today
    engine::Ref<engine::SceneObject> claimedObject;
    engine::Ref<engine::ui::Button> x2RewardButton; // on the sill
    engine::Ref<engine::ui::Text> dayText, comingsoonText;
};

struct DailyBonusLook {
    DayWindow days[7];
    engine::Ref<engine::ui::RectTransform> lightTransform;
    engine::Ref<engine::ui::Text> nextRewardTime;
    engine::Ref<engine::ui::Button> closeButton;
};
DailyBonusLook AddDailyBonusLook(const engine::ui::Builder& place);

} // namespace game
