#pragma once

#include "core/popups/popup_pieces.h"

// Wins in a row: three gifts hang on a line under the evening sky, for the second, fourth and sixth win.
namespace game {

struct StreakLook {
    struct Step {
        engine::Ref<engine::SceneObject> glow, tick;
    } steps[3];
    engine::Ref<engine::ui::Text> title, message;
    engine::Ref<engine::ui::Button> play, close; // "play" opens the next level
};
// Explains the event.
StreakLook AddStreakLook(const engine::ui::Builder& place);
// Lights up what so many wins have reached.
void ShowStreak(const StreakLook& look, int wins);

// A step is reached. Its reward is an item in the world, above the gift box.
struct StreakRewardLook : StreakLook {
    engine::Ref<engine::ui::Image> darkBgImage; // touches on it collect
    engine::Ref<engine::ui::Button> btnX2Reward;
    engine::Ref<engine::ui::Text> txtContinue;
};
StreakRewardLook AddStreakRewardLook(const engine::ui::Builder& place);

} // namespace game
