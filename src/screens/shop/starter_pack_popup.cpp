/*
 * Builds the pop-up with one offer card and fills it when it is enabled, with the first product
 * that is active and has a named offer. A touch on the card buys nothing by itself: it hides the
 * pop-up and opens the shop.
 */
#include "screens/shop/starter_pack_popup.h"

#include <algorithm>

#include "core/scenes/zv_util.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/currency_purchase.h"

namespace ZVMatch3 {

void StarterPackPopup::Enabled() {
    const OffersDB* offers = OffersDB::Instance();
    // Hidden before the search, so that no earlier offer stays on view when there is no asset or
    // no fitting product.
    ZVUtil::Hide(card);
    if (!offers) return;
    const auto first = std::ranges::find_if(offers->products, [](const OffersDB::ProductDefinition& product) {
        return product.active && product.offer.IsNamedOffer();
    });
    if (first == offers->products.end()) return;
    ZVUtil::Show(card);
    card->Init(*first);
    card->AnimateIn(0.1f);
}

engine::Ref<engine::SceneObject> AddStarterPackPopup(const engine::ui::Builder& build,
                                                     engine::Ref<StackButtons> buttons) {
    const auto place = AddShade(build, "starter pack");
    const auto popup = place.Add<StarterPackPopup>();
    Popup::AddLight(place, {.mood = Popup::Mood::Sea});
    const auto nearer = place.Empty({.name = "nearer"});
    nearer.Scaled(1.35f);
    const auto offer = nearer.Make(BigOffer);
    offer.Rect().SetAnchor(engine::ui::Center);
    offer->onBuy = [place = engine::Ref<engine::SceneObject>(place)](const OffersDB::ProductDefinition&) {
        ZVUtil::Hide(place);
        OpenCurrencyPurchase();
    };
    popup->card = offer;
    const auto close = Popup::AddCloseButton(place, {366, 390}, engine::ui::Center);
    // This hides whatever popUpStarterPack refers to, so the caller has to store the returned
    // object there.
    close.OnClick(buttons, &StackButtons::ExitPopupStarterPack);
    CloseOnBack(place, close);
    return place;
}

} // namespace ZVMatch3
