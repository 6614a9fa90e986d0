#include "screens/stack/currency_purchase.h"

#include "core/scenes/navigation_manager.h"
#include "core/sound/zv_sound_system.h"

namespace ZVMatch3 {

void OpenCurrencyPurchase() {
    const auto nav = NavigationManager::Instance();
    if (auto shop = nav ? nav->GetObject<CurrencyPurchase>() : engine::Ref<CurrencyPurchase>())
        shop->ShowOffers();
}

void OnCurrencyShowButton() {
    OpenCurrencyPurchase();
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

} // namespace ZVMatch3
