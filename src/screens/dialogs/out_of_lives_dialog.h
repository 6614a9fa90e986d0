#pragma once

#include <functional>

#include "core/inventory/price_configs.h"
#include "core/scenes/visibility_helper.h"
#include "engine/template.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

// The lives, when the next one comes, and what those that are missing cost. While it is open it tells its
// opener once a second that lives have come back; the opener closes it by calling Hide.
class OutOfLivesDialog : public engine::Component {
public:
    using Action = std::function<void()>;

    engine::Ref<engine::ui::Text> livesCountLabel, timeCountLabel, priceLabel, coinsLabel;
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide;
    VisualStyleSet noLivesStyle, someLivesStyle, fullLivesStyle;
    std::function<void(int lives, int most)> showHearts;

    void Show(const LivesPriceConfig::PriceConfig& priceConfig, Action onAllLivesRefilled,
              Action onMinLivesAvailable, Action onHide);
    void ButtonCallback_RefillLives();
    void Hide(); // calls onHide

    void Enabled() override { Init(); }
    void Update() override;

private:
    struct State {
        int lives = 0;
        float secsToNextLife = 0;
    };
    void Init();
    void Refresh();
    void UpdateState();
    void UpdateVisuals();
    static State Now();
    static int MaxLives();
    game::SingleCurrencyPrice Price() const; // of the missing ones

    LivesPriceConfig::PriceConfig priceConfig;
    Action onAllLivesRefilled, onMinLivesAvailable, onHide;
    State initState, currentState;
    float time = 0; // since the last refresh
};

extern const engine::Template<OutOfLivesDialog> OutOfLivesDialogTemplate;

} // namespace ZVMatch3
