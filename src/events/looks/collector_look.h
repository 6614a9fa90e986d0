#pragma once

#include "core/popups/popup_pieces.h"

// The collector: a cabinet with a jar of what is collected, and a long shelf of rewards.
namespace game {

struct CollectorLook {
    engine::Ref<engine::ui::RectTransform> mainTransform;
    engine::Ref<engine::ui::Image> collectorItemIcon;
    engine::Ref<engine::ui::Slider> levelProgress; // within the current segment
    engine::Ref<engine::ui::Text> levelProgressText, collectorTimeText;
    engine::Ref<engine::ui::ScrollView> scroll;
    engine::Ref<engine::ui::RectTransform> content, rewardParent; // of the cards, 20 of them
    engine::Ref<engine::ui::Slider> progress;                     // runs along under all cards
    engine::Ref<engine::ui::Button> close, reset;                 // reset is hidden
};
CollectorLook AddCollectorLook(const engine::ui::Builder& place);

struct CheckpointCard {
    engine::Ref<engine::ui::Button> card;
    engine::Ref<engine::SceneObject> lockerMark, claimedMark, claimLabel; // hidden
    engine::Ref<engine::ui::Image> icon, levelIcon;
    engine::Ref<engine::ui::Text> level, des;
};
CheckpointCard AddCheckpointCard(const engine::ui::Builder& build);

// Explains the event before the first one.
struct CollectorIntroductionLook {
    engine::Ref<engine::ui::Image> item;
    engine::Ref<engine::ui::Button> ok;
};
CollectorIntroductionLook AddCollectorIntroductionLook(const engine::ui::Builder& place);

} // namespace game
