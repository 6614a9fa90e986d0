#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/countdown_text.h"
#include "engine/template.h"
#include "shop/looks/pack_look.h"

namespace game {

// A pack of goods that is on sale for a time.
class PopupPack : public Popup::PopupBase {
public:
    struct Offer { // a constant: the pop-up keeps no copy
        const PackSettings& look;
        const char* position;             // for the reports
        float (*secondsLeft)() = nullptr; // none: it doesn't tell
        float flight = 0;                 // seconds in which the goods fly out of the suitcase
        bool shakes = false;              // the goods, in a light that grows; else they hover
    };

    PopupPack(const Offer& offer, PackLook look);

    const Offer& offer;
    const PackLook look;

    void BuyButtonPress();
    void PressClose() { CloseInternal(); }
    void Show() override;

    // Only when the player comes back. As they leave, the goods are still seen behind the store's price.
    void Focused(bool isFocused) override {
        if (isFocused) OpenGift();
    }

    void Paused(bool isPaused) override {
        if (!isPaused) OpenGift();
    }

private:
    void OpenGift();

    std::vector<engine::Vec2> places; // where the goods stand once they have flown out
};

extern const engine::Template<PopupPack> PopupWeeklyPackTemplate, PopupMonthlyPackTemplate,
    PopupHalloweenPackTemplate, PopupChristmasPackTemplate;

// The starter's two; either one ends the offer.
class PopupStarterPack : public Popup::PopupBase {
public:
    StarterPackLook look;

    void BuyButtonPress(int index);
    void PressClose() { CloseInternal(); }
    void Show() override { AnimateShow(); }
};

extern const engine::Template<PopupStarterPack> PopupStarterPackTemplate;

} // namespace game
