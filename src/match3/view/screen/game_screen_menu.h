#pragma once

#include "engine/ui/rect_transform.h"
#include "match3/view/screen/currency_prefab_animation.h"

namespace ZVMatch3 {

// A menu that unfolds over the level: a background, and a button that leads to the settings.
class GameScreenMenu : public engine::Component {
public:
    engine::Ref<CurrencyPrefabAnimation> backgroundInAnimation, backgroundOutAnimation;
    engine::Ref<CurrencyPrefabAnimation> exitButtonInAnimation, exitButtonOutAnimation;
    engine::Ref<engine::ui::RectTransform> backgroundButton; // a touch beside the menu closes it
    enum class State { Open = 0, Closed = 1 } state = State::Closed;

    void Show();
    void Hide();
    void ButtonCallback_OnMenu(); // opens the settings
    void Enabled() override;
};

} // namespace ZVMatch3
