/*
 * Offers the ad-free game and reports the sale to whoever opened the offer. One callback handles
 * both a new purchase and one that turns out to be made already.
 */
#include "shop/store/popup_remove_ads.h"

#include "core/player/player_data.h"
#include "core/sound/audio_manager.h"
#include "shop/store/sales.h"

namespace game {

void PopupRemoveAds::Show() {
    AnimateShow();
    look.priceText->SetText(IAPManager::Instance()->GetPrice(productId));
}

void PopupRemoveAds::PressBuyButton() {
    // Also when it has been closed before the store answers, and maybe opened again.
    const auto sold = [accepted = acceptEvent](const std::vector<Reward>&) {
        AudioManager::Play_SFX(AudioClipId::Purchased);
        accepted({});
        // Looked up when the answer arrives, not captured, so it closes the offer that exists
        // then, if there is one.
        if (auto offer = engine::Find<PopupRemoveAds>(true)) offer->CloseInternal();
    };
    // Runs the same steps as a finished sale, but without asking the store, so the player doesn't
    // pay twice.
    if (PlayerData::Current().alreadyNoAds) return sold({}); // an earlier order came meanwhile
    Sell(productId, "popup_remove_ads", sold);
}

namespace {

engine::Ref<PopupRemoveAds> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "remove ads", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupRemoveAds>();
    popup->look = AddTelevisionLook(place, RemoveAds);
    popup->look.accept->onClick += {popup, &PopupRemoveAds::PressBuyButton};
    popup->look.close->onClick += {popup, &PopupRemoveAds::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupRemoveAds> PopupRemoveAdsTemplate{"PopupRemoveAds", Recipe};

} // namespace game
