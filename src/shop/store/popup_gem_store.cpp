/*
 * Runs the gem shop: it shows the player's gems, lets the cards grow in when first shown, and
 * passes a pressed card's product to the store. Cards and products are matched by index alone. The
 * gem counter is set on each Show and again on events while the shop exists.
 */
#include "shop/store/popup_gem_store.h"

#include <algorithm>

#include "core/basics/event_dispatcher.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "engine/motion/ui_tweens.h"
#include "engine/ui/canvas_group.h"
#include "shop/store/sales.h"
#include "shop/store/senior_member_manager.h"

namespace game {

using engine::Ref;

void OpenGemStore(Popup::CurrentPopupBehaviour asker) {
    Popup::Open(PopupType::PopupGemStore, {.current = asker});
}

namespace {

void GrowIn(engine::SceneObject& card, float delay) {
    // Read before the card is shrunk to nothing, as this is the size it grows back to. One axis
    // stands for all three.
    const float scale = card.LocalScale().x;
    card.SetLocalScale(engine::Vec3(0));
    engine::Scale(card, scale, 0.5f).SetDelay(delay).SetEase(engine::Ease::OutBack);
    const auto group = card.Add<engine::ui::CanvasGroup>();
    group->alpha = 0;
    engine::Fade(group, 1, 0.5f).SetDelay(delay).SetEase(engine::Ease::Linear);
}

} // namespace

void PopupGemStore::Show() {
    canClose = true;
    look.gemCountText->SetNumber(PlayerData::Current().gemCount);
    // Without this, coming back from a pop-up such as the membership would shrink the cards again
    // and add a second canvas group to each.
    if (std::exchange(hasAppeared, true)) return; // something lay over it
    // The five cards start after 0, 0.1, 0.2, 0.3 and 0.3 s.
    for (int i = 0; i < int(std::size(look.items)); i++)
        GrowIn(*look.items[i].card, 0.1f * float(std::min(i, 3))); // the last two together
}

void PopupGemStore::PurchaseButtonClick(int item) {
    Sell(bundlePacks[item], "gem_store", {.replaces = this});
}

void PopupGemStore::ShowSeniorPopup() {
    SeniorMemberManager::ShowPopup(Popup::CurrentPopupBehaviour::KeepShowing);
}

namespace {

Ref<PopupGemStore> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "gem store", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupGemStore>();
    popup->look = AddGemShopLook(place);
    const GemShopLook& look = popup->look;
    // Needs a product in bundlePacks for each card, in the same order; a card beyond the list
    // would read past its end.
    for (int i = 0; i < int(std::size(look.items)); i++) {
        look.items[i].priceText->SetText(IAPManager::Instance()->GetPrice(PopupGemStore::bundlePacks[i]));
        look.items[i].buyButton->onClick += {popup, &PopupGemStore::PurchaseButtonClick, i};
    }
    // Ignores what the event carries and reads the total from the player, so one handler serves
    // both events.
    const auto showGems = [](engine::ui::Text& count, const std::any&) {
        count.SetNumber(PlayerData::Current().gemCount);
    };
    for (auto change : {GlobalEventId::GemChange, GlobalEventId::GemAnimChange})
        EventDispatcher<GlobalEventId>::Instance().RegisterEvent(change, {look.gemCountText, showGems});
    look.membership->onClick += {popup, &PopupGemStore::ShowSeniorPopup};
    look.closeButton->onClick += {popup, &PopupGemStore::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupGemStore> PopupGemStoreTemplate{"PopupGemStore", Recipe};

} // namespace game
