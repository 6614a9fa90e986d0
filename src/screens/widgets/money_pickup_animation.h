#pragma once

#include <functional>

#include "core/scenes/component_pool.h"
#include "engine/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

struct MoneyPickupAnimationSettings;

// A heap of coins or stars.
class MoneyPickupAnimationMoney : public engine::Component {
public:
    enum class Style { Coin = 0, Star = 1 };
    struct StylePool {
        Style style = Style::Coin;
        ComponentPool<engine::ui::Image> pool; // its parent is where they lie
    };
    engine::Ref<engine::SceneObject> starStyle, coinStyle; // one of them is seen
    std::vector<StylePool> stylePools;
    engine::Ref<engine::ui::Text> bottomLabel;

    Style style = Style::Coin;
    engine::Vec3 startLocalPosition{0}, startTravelScale{1};

    void Init(engine::Vec3 position, Style style, int count);
};

// Stars and coins appear in a row, nod, and after a touch fly to their counters.
class MoneyPickupAnimation : public engine::Component {
public:
    using Money = MoneyPickupAnimationMoney;
    struct ShowParams {
        int numberOfCoins = 0, numberOfStars = 0;
        engine::Ref<engine::SceneObject> starDestinationTransform, coinDestinationTransform;
        std::function<void()> onComplete;
    };
    ComponentPool<Money> coinPool;
    float elementWith = 200;

    void Show(const ShowParams& params);
    void Callback_OnClick(); // does nothing before all have appeared
    void Update() override { animationEnumerator.Step(); }

    static const MoneyPickupAnimationSettings& Settings();

private:
    engine::Routine InAnimation();
    engine::Routine TravelToAnimation();

    ShowParams showParams;
    bool isInAnimationComplete = false, isInTranslateAnimation = false;
    engine::Routine animationEnumerator;
};

extern const engine::Template<MoneyPickupAnimation> MoneyPickup;

} // namespace ZVMatch3
