#pragma once

#include <vector>

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/piggy_bank_look.h"

namespace game {

// After a won level: its bonus drops into the pig. What doesn't fit bounces off. It closes itself.
class PopupPiggyBankCollect : public Popup::PopupBase {
public:
    PiggyBankCollectLook look;
    std::vector<engine::Ref<engine::ui::RectTransform>> collectGemTransforms;
    int bonusCount = 0, beforeStashGemCount = 0, afterStashGemCount = 0;

    void Started() override;
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    engine::Routine Collect();
    void ShowCount(int gems); // and whether that is more than fits
    void Fly(engine::Ref<engine::ui::RectTransform> gem);
    void Land(engine::Ref<engine::ui::RectTransform> gem);

    bool isFull = false;
};

extern const engine::Template<PopupPiggyBankCollect> PopupPiggyBankCollectTemplate;

} // namespace game
