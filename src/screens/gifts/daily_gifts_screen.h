#pragma once

#include "core/scenes/component_pool.h"
#include "core/scenes/countdown_text.h"
#include "core/scenes/visibility_helper.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

class DailyGiftsScreenGiftCard : public engine::Component {
public:
    engine::Ref<engine::SceneObject> gift, takenMark;
    engine::Ref<engine::ui::Text> label;
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide;
    VisualStyleSet selectedStyle;
    engine::Ref<engine::ui::CanvasGroup> canvasGroup;
    float alphaWenNotSelected = 0.85f;

    void Init(int giftIndex, float giftScale, bool isSelected);
};

// A gift for each day of a week: six small ones in two rows, and a large one beside them. Today's comes with
// a touch anywhere; until the next one is due that only closes the screen.
class DailyGiftsScreen : public engine::Component {
public:
    ComponentPool<DailyGiftsScreenGiftCard> smallGiftPanels, bigGiftPanels;
    engine::Ref<engine::SceneObject> scalingTransform; // holds them all
    float screenSizePercent = 0.9f;                    // of the screen, that they may take
    float padding = 1;
    engine::Ref<engine::SceneObject> tapHint;  // seen while a gift waits
    engine::Ref<game::CountdownText> timeLeft; // seen while none does: until the next one

    void Init();
    void ButtonCallback_OnBackgroundClick();
    void Enabled() override { Init(); }

private:
    void PlaceCard(ComponentPool<DailyGiftsScreenGiftCard>& pool, int index, engine::Vec2 at);
    void ShowWhenDue();
};

extern const engine::Template<DailyGiftsScreen> DailyGiftsScreenTemplate;

} // namespace ZVMatch3
