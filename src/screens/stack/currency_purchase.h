#pragma once

namespace ZVMatch3 {

// The shop of the screen stack, for whoever lacks coins or boosters.
class CurrencyPurchase {
public:
    virtual ~CurrencyPurchase() = default;
    virtual void ShowOffers() = 0; // what is for sale, on top of the current screen
};

void OpenCurrencyPurchase(); // nothing happens where there is no shop
void OnCurrencyShowButton(); // the same by a button, with its sound

} // namespace ZVMatch3
