/*
 * Finds the shop on the screen stack and has it show its offers, if wished with a button's sound.
 */
#include "screens/stack/currency_purchase.h"

#include "core/sound/zv_sound_system.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

void OpenCurrencyPurchase() {
    if (auto shop = FindOnStack<CurrencyPurchase>()) shop->ShowOffers();
}

void OnCurrencyShowButton() {
    OpenCurrencyPurchase();
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

} // namespace ZVMatch3
