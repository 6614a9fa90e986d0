#include "shop/packs/popup_pack.h"

#include "core/popups/popup_light.h"
#include "core/scenes/zv_util.h"
#include "engine/motion/ui_tweens.h"
#include "shop/packs/pack_utilities.h"
#include "shop/store/sales.h"

namespace game {

using engine::Ref;

namespace {

void ShowPrices(const PackLook& look, const char* productId) {
    look.priceText->SetText(IAPManager::Instance()->GetPrice(productId));
    look.fakePriceText->SetText(IAPManager::Instance()->GetFakePrice(productId, PackDiscount));
}

void TurnLight(const PackLook& look, float degreesPerSecond) {
    for (const auto& rays : look.lightTransform->object->AllInChildren<Popup::LightRays>())
        rays->degreesPerSecond = degreesPerSecond;
}

void Hover(engine::ui::RectTransform& good) {
    engine::MoveAnchored(&good, good.AnchoredPosition() + engine::Vec2(-14, 14), 1)
        .SetEase(engine::Ease::InOutSine)
        .SetLoops(engine::Endless, engine::Loop::BackAndForth);
}

// Anew every five seconds.
void Shake(engine::ui::RectTransform& good) {
    engine::Shake(&good, 5, {.strength = {14, 14, 0}, .vibrato = 5}).SetDelay(0.5f).SetLoops(engine::Endless);
}

} // namespace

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
        engine::Scale(look.lightTransform, 1, 0.25f).SetDelay(0.75f);
    }
    float delay = 1;
    for (size_t i = 0; i < places.size(); i++) {
        const auto& good = look.rewards[i];
        engine::KillTweens(good);
        engine::KillTweens(*good->object);
        good->SetAnchoredPosition(look.startPos->AnchoredPosition());
        good->object->SetLocalScale(engine::Vec3(0));
        engine::Scale(good, 1, offer.flight).SetDelay(delay);
        engine::MoveAnchored(good, places[i], offer.flight)
            .SetDelay(delay)
            .OnComplete(good, offer.shakes ? Shake : Hover);
        delay += 0.04f;
    }
}

void PopupPack::BuyButtonPress() {
    Sell(offer.look.productId, offer.position, {.replaces = this, .countUp = false});
}

void PopupStarterPack::BuyButtonPress(int index) {
    Sell((index == 0 ? StarterPack : LargeStarterPack).productId, "starter_pack",
         {.replaces = this, .countUp = false});
}

namespace {

const PopupPack::Offer weekly{.look = WeeklyPack, .position = "weekly_pack"};
const PopupPack::Offer monthly{.look = MonthlyPack,
                               .position = "popup_monthly_pack",
                               .secondsLeft = MonthlyPackUtility::GetRemainingTimeInSeconds};
const PopupPack::Offer halloween{.look = HalloweenPack,
                                 .position = "popup_halloween",
                                 .secondsLeft = HalloweenPackUtility::GetRemainingTimeInSeconds,
                                 .flight = 1.5f};
const PopupPack::Offer christmas{.look = ChristmasPack,
                                 .position = "christmas_pack",
                                 .secondsLeft = ChristmasPackUtility::GetRemainingTimeInSeconds,
                                 .flight = 0.5f,
                                 .shakes = true};

template <const PopupPack::Offer& offer>
Ref<PopupPack> Build(engine::ui::Builder& build) {
    auto place = build.Empty({.name = offer.look.productId, .anchor = engine::ui::Fill});
    const PackLook look = AddPackLook(place, offer.look);
    auto popup = place.Add<PopupPack>(offer, look);
    ShowPrices(look, offer.look.productId);
    TurnLight(look, offer.flight > 0 ? 0 : 30);
    if (offer.secondsLeft) {
        auto countdown = look.timeText->object->Add<CountdownText>();
        countdown->text = look.timeText;
        countdown->Begin(offer.secondsLeft);
    } else {
        look.timeObject->SetActive(false);
    }
    look.buy->onClick += {popup, &PopupPack::BuyButtonPress};
    look.close->onClick += {popup, &PopupPack::PressClose};
    return popup;
}

Ref<PopupStarterPack> BuildStarter(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "starter_pack", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupStarterPack>();
    const StarterPackLook look = popup->look = AddStarterPackLook(place);
    TurnLight(look.small, 30);
    look.small.timeObject->SetActive(false);
    look.small.close->onClick += {popup, &PopupStarterPack::PressClose};
    for (int i = 0; i < 2; i++) {
        const PackLook& pack = i == 0 ? look.small : look.large;
        ShowPrices(pack, (i == 0 ? StarterPack : LargeStarterPack).productId);
        pack.buy->onClick += {popup, &PopupStarterPack::BuyButtonPress, i};
    }
    return popup;
}

} // namespace

const engine::Template<PopupPack> PopupWeeklyPack{"PopupWeeklyPack", Build<weekly>};
const engine::Template<PopupPack> PopupMonthlyPack{"PopupMonthlyPack", Build<monthly>};
const engine::Template<PopupPack> PopupHalloweenPack{"PopupHalloweenPack", Build<halloween>};
const engine::Template<PopupPack> PopupChristmasPack{"PopupChristmasPack", Build<christmas>};
const engine::Template<PopupStarterPack> PopupStarterPackTemplate{"PopupStarterPack", BuildStarter};

} // namespace game
