/*
 * Turns the pack looks into working pop-ups. Each timed offer is a constant given to Build, which
 * makes the look, adds the PopupPack, writes the prices, starts or hides the countdown and
 * connects the buttons. The starter has its own builder for its two products. OpenGift runs on
 * Show and again when the player comes back, and a buy button hands over to Sell.
 */
#include "shop/packs/popup_pack.h"

#include "core/scenes/zv_util.h"
#include "engine/motion/ui_tweens.h"
#include "shop/packs/pack_utilities.h"
#include "shop/store/sales.h"

namespace game {

using engine::Ref;

namespace {

const char* StarterProduct(int index) { return (index == 0 ? StarterPack : LargeStarterPack).productId; }

void ShowPrices(const PackLook& look, const char* productId) {
    look.priceText->SetText(IAPManager::Instance()->GetPrice(productId));
    look.fakePriceText->SetText(IAPManager::Instance()->GetFakePrice(productId, PackDiscount));
}

// Takes the good's position at the moment of the call as its base, so it must come after the
// flight; OnComplete in OpenGift sees to that. It goes on until KillTweens ends it.
void Hover(engine::ui::RectTransform& good) {
    engine::MoveAnchored(&good, good.AnchoredPosition() + engine::Vec2(-14, 14), 1)
        .SetEase(engine::Ease::InOutSine)
        .SetLoops(engine::Endless, engine::Loop::BackAndForth);
}

// It shakes anew every five seconds.
void Shake(engine::ui::RectTransform& good) {
    engine::Shake(&good, 5, {.strength = {14, 14, 0}, .vibrato = 5}).SetDelay(0.5f).SetLoops(engine::Endless);
}

} // namespace

// The places have to be read here, before OpenGift first moves the goods to startPos. They are
// read from the member `look`, since `made` has been moved from.
PopupPack::PopupPack(const Offer& offer, PackLook made) : offer(offer), look(std::move(made)) {
    for (const auto& good : look.rewards) places.push_back(good->AnchoredPosition());
}

void PopupPack::Show() {
    AnimateShow();
    OpenGift();
}

// The goods fly to their places, one after the other, and hover or shake there. Anew whenever the player
// comes back to them.
void PopupPack::OpenGift() {
    if (offer.flight <= 0) return;
    if (offer.shakes) {
        engine::KillTweens(*look.lightTransform->object);
        look.lightTransform->object->SetLocalScale(engine::Vec3(0));
        // Full size is reached after 0.75 + 0.25 = 1 second, just as the first good sets out.
        engine::Scale(look.lightTransform, 1, 0.25f).SetDelay(0.75f);
    }
    float delay = 1;
    for (size_t i = 0; i < places.size(); i++) {
        const auto& good = look.rewards[i];
        // The goods may still be flying, hovering or shaking from the last run. Both the transform
        // and its object are cleared, or an old tween would pull against the new flight.
        engine::KillTweens(good);
        engine::KillTweens(*good->object);
        good->SetAnchoredPosition(look.startPos->AnchoredPosition());
        good->object->SetLocalScale(engine::Vec3(0));
        engine::Scale(good, 1, offer.flight).SetDelay(delay);
        engine::MoveAnchored(good, places[i], offer.flight)
            .SetDelay(delay)
            .OnComplete(good, offer.shakes ? Shake : Hover);
        // The goods set out at 1, 1.04, 1.08 seconds and so on.
        delay += 0.04f;
    }
}

void PopupPack::BuyButtonPress() {
    Sell(offer.look.productId, offer.position, {.replaces = this, .countUp = false});
}

void PopupStarterPack::BuyButtonPress(int index) {
    Sell(StarterProduct(index), "starter_pack", {.replaces = this, .countUp = false});
}

namespace {

// These need static storage: Build takes them by reference as template arguments, and PopupPack
// keeps that reference. This one sets neither secondsLeft nor flight, so it shows no countdown and
// its goods stay where the look puts them.
const PopupPack::Offer Weekly{.look = WeeklyPack, .position = "weekly_pack"};
const PopupPack::Offer Monthly{.look = MonthlyPack,
                               .position = "popup_monthly_pack",
                               .secondsLeft = MonthlyPackUtility::GetRemainingTimeInSeconds};
const PopupPack::Offer Halloween{.look = HalloweenPack,
                                 .position = "popup_halloween",
                                 .secondsLeft = HalloweenPackUtility::GetRemainingTimeInSeconds,
                                 .flight = 1.5f};
const PopupPack::Offer Christmas{.look = ChristmasPack,
                                 .position = "christmas_pack",
                                 .secondsLeft = ChristmasPackUtility::GetRemainingTimeInSeconds,
                                 .flight = 0.5f,
                                 .shakes = true};

// With the offer as a template argument, each Build<...> is a plain function that needs nothing
// passed in but the builder.
template <const PopupPack::Offer& offer>
Ref<PopupPack> Build(engine::ui::Builder& build) {
    auto place = build.Empty({.name = offer.look.productId, .anchor = engine::ui::Fill});
    const PackLook look = AddPackLook(place, offer.look);
    auto popup = place.Add<PopupPack>(offer, look);
    ShowPrices(look, offer.look.productId);
    Popup::TurnRays(*look.lightTransform, offer.flight > 0 ? 0 : 30);
    if (offer.secondsLeft) {
        auto countdown = look.timeText->object->Add<CountdownText>();
        countdown->text = look.timeText;
        // Gets the function and not a number, so the time left can be asked for again.
        countdown->Begin(offer.secondsLeft);
    } else {
        look.timeObject->SetActive(false);
    }
    look.buy->onClick += {popup, &PopupPack::BuyButtonPress};
    look.close->onClick += {popup, &PopupPack::PressClose};
    return popup;
}

// The look is assigned after Add here, as PopupStarterPack has no constructor that takes one.
// Light, countdown and close button are used from `small` alone, on behalf of both packs.
Ref<PopupStarterPack> BuildStarter(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "starter_pack", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupStarterPack>();
    popup->look = AddStarterPackLook(place);
    const StarterPackLook& look = popup->look;
    Popup::TurnRays(*look.small.lightTransform, 30);
    look.small.timeObject->SetActive(false);
    look.small.close->onClick += {popup, &PopupStarterPack::PressClose};
    for (int i = 0; i < 2; i++) {
        const PackLook& pack = i == 0 ? look.small : look.large;
        // The price shown and the product sold both come from StarterProduct with the same index,
        // so they can't drift apart.
        ShowPrices(pack, StarterProduct(i));
        pack.buy->onClick += {popup, &PopupStarterPack::BuyButtonPress, i};
    }
    return popup;
}

} // namespace

const engine::Template<PopupPack> PopupWeeklyPackTemplate{"PopupWeeklyPack", Build<Weekly>};
const engine::Template<PopupPack> PopupMonthlyPackTemplate{"PopupMonthlyPack", Build<Monthly>};
const engine::Template<PopupPack> PopupHalloweenPackTemplate{"PopupHalloweenPack", Build<Halloween>};
const engine::Template<PopupPack> PopupChristmasPackTemplate{"PopupChristmasPack", Build<Christmas>};
const engine::Template<PopupStarterPack> PopupStarterPackTemplate{"PopupStarterPack", BuildStarter};

} // namespace game
