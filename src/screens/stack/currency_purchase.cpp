#include "screens/stack/currency_purchase.h"

#include "core/scenes/navigation_manager.h"

namespace ZVMatch3 {

void OpenCurrencyPurchase() {
    const auto nav = NavigationManager::Instance();
    if (auto shop = nav ? nav->GetObject<CurrencyPurchase>() : engine::Ref<CurrencyPurchase>())
        shop->ShowOffers();
}

} // namespace ZVMatch3
