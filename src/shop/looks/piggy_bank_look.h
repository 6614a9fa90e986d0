#pragma once

#include "core/popups/popup_pieces.h"

// The piggy bank stands on a shelf; through the window in its belly one sees how full it is.
namespace game {

struct PiggyBank {
    engine::Ref<engine::ui::RectTransform> pig, heap; // 960 x 700; the heap of gems in its belly
    engine::Ref<engine::ui::Text> gemText;
};
// Full at a share of 1.
void FillPig(const PiggyBank& pig, float share);

struct PiggyBankLook : PiggyBank {
    engine::Ref<engine::SceneObject> pigFull; // a light behind it when it can be bought
    engine::Ref<engine::ui::RectTransform> lightTransform;
    engine::Ref<engine::ui::Button> playButton, buyButton, close;
    engine::Ref<engine::ui::Text> priceText, timeText, smashText, normalText, minGemText, maxGemText;
    engine::Ref<engine::SceneObject> timeObject;
    engine::Ref<engine::ui::Slider> progress;
};
PiggyBankLook AddPiggyBankLook(const engine::ui::Builder& place);
// How many gems it needs to be bought, marked on the bar, and how many it holds.
void ShowRange(const PiggyBankLook& look, int least, int most);

// After a level its gems drop in.
struct PiggyBankCollectLook : PiggyBank {
    engine::Ref<engine::ui::Text> bonusText, fullMessageText;
    engine::Ref<engine::SceneObject> bonus;
    engine::Ref<engine::ui::RectTransform> source, control, target; // of the gems' curve
};
PiggyBankCollectLook AddPiggyBankCollectLook(const engine::ui::Builder& place);

} // namespace game
