#pragma once

#include "core/popups/popup_pieces.h"

// The daily quests: notes on a pinboard, and three chests that open on the way.
namespace game {

struct QuestsLook {
    engine::Ref<engine::ui::RectTransform> currentGem; // the gem counter, in place; it comes from above
    engine::Ref<engine::ui::Image> currentGemIcon;     // its symbol, to which claimed gems fly
    engine::Ref<engine::ui::Text> gemCountText, timeText;
    engine::Ref<engine::ui::Slider> progress; // of ten claimed quests
    engine::Ref<engine::ui::Button> gift3QuestButton, gift7QuestButton, gift10QuestButton, close;
    engine::Ref<engine::ui::ScrollView> scrollRect;
    engine::Ref<engine::ui::RectTransform> questViewParent; // of the rows
};
QuestsLook AddQuestsLook(const engine::ui::Builder& place);

struct QuestRow {
    engine::Ref<engine::ui::RectTransform> note;
    engine::Ref<engine::ui::Image> gemIcon;
    engine::Ref<engine::ui::Text> descriptionText, progressText, rewardText;
    engine::Ref<engine::ui::Slider> progressBar;
    engine::Ref<engine::ui::Button> claimButton, claimButtonX2, changeButton;
    engine::Ref<engine::SceneObject> tick; // hidden
};
QuestRow AddQuestRow(const engine::ui::Builder& build);

} // namespace game
