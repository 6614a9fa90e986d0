#pragma once

#include <functional>

#include "core/player/currency.h"
#include "engine/ui/builder.h"
#include "home/items/flying_coins.h"
#include "home/items/touch_handlers.h"

namespace Decor {

// What an item is called and costs, beside its icon. A tap on it pays: the coins fly, and when they have
// arrived the looks are offered.
class SelectedItemInfoUIView : public engine::Component {
public:
    // ---- its parts
    engine::Ref<FlyingCoinsController> flyingCoin, flyingGem; // not below it: it sleeps while they fly
    engine::Ref<PointerDownTrigger> exitPanel; // behind it, over all else: a touch there closes it
    engine::Ref<engine::ui::Text> nameText, costText, originCostText;
    engine::Ref<engine::SceneObject> discountTag; // for subscribers, with the full price
    engine::Ref<engine::ui::Image> currencyImage;
    engine::Ref<engine::ui::CanvasGroup> canvasGroup;

    // ---- set by the room's controller
    std::function<bool()> UnlockCondition;    // may it be bought now? Else it offers what the player lacks
    std::function<bool()> UnlockConfirmEvent; // takes the payment; false if it was refused after all
    engine::Callback<float, int> PlayDecreaseCoinEffectEvent, PlayDecreaseGemEffectEvent; // seconds, change

    void Setup(const std::string& nameKey, const game::Currency& price, engine::Vec2 iconPosition);
    void Show(engine::Callback<> onComplete = {});
    // The exit panel may stay, to keep the room from touches while the coins fly.
    void Hide(bool deactivateExitPanel, engine::Callback<> onComplete = {});
    void Confirm(); // a tap on it

    void Created() override;
    void Update() override;

private:
    void Leave();
    void Arrived();

    int cost = 0;
    game::CurrencyType type = game::CurrencyType::Coin;
    engine::Vec2 iconPosition{0};
    bool isOpen = false, isPaying = false;
};

} // namespace Decor
