#pragma once

#include "screens/shop/offer_cards.h"
#include "screens/stack/stack_buttons.h"

namespace ZVMatch3 {

// Shows one offer beside the stack of screens. A touch on it leads to the shop, where it is one of many.
class StarterPackPopup : public engine::Component {
public:
    engine::Ref<CurrencyPurchaseDialogBigPrefab> card;

    void Enabled() override;
};

// Closed it leads on to the free coins, as those buttons say.
engine::Ref<engine::SceneObject> AddStarterPackPopup(const engine::ui::Builder& build,
                                                     engine::Ref<StackButtons> buttons);

} // namespace ZVMatch3
