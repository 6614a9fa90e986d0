/*
 * Leads from a won board to the win pop-up through up to two stops. ShowWin starts an interstitial
 * or goes straight to showPig, which opens the piggy bank's pop-up or falls through to showWin,
 * and that one opens the win pop-up and passes it to `shown`. Each step is the callback of the one
 * before, so the order holds however long a stop lasts.
 */
#include "flow/level/after_win.h"

#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "flow/level/popup_game_win.h"
#include "rewards/features.h"
#include "services/ads/reported_ads.h"
#include "services/remote/remote_config.h"
#include "shop/piggy_bank/piggy_bank_utility.h"

namespace game {

using engine::Ref;

Ref<PopupGameWin> OpenGameWin(int coins) {
    auto popup = Popup::Open<PopupGameWin>(PopupType::PopupGameWin, {.closesOutside = false});
    if (!popup) return popup;
    // Set right after opening, while this pop-up is still the current one that the call refers to.
    Popup::PopupSystem::Instance()->SetBackBlockerPressedEventOfCurrentPopup(
        {popup, &PopupGameWin::OnPressContinue});
    popup->SetBonusCoin(coins);
    return popup;
}

void ShowWin(Ref<engine::Component> scene, int coins, engine::Callback<Ref<PopupGameWin>> shown) {
    // Captured by value, since an ad or a pop-up may call these lambdas after ShowWin has
    // returned.
    const auto showWin = [=] {
        if (!scene) return;
        AudioManager::Play_SFX(AudioClipId::GameWin);
        shown(OpenGameWin(coins));
    };
    const auto showPig = [=] {
        if (!scene) return;
        const bool takesGems = Features(Feature::PiggyBank).Available() && !PiggyBankUtility::IsBeingBought();
        // An empty Ref stands for no piggy bank, so a bank that is unavailable, one that is being
        // bought and a pop-up that didn't open all go on at the check below.
        const auto pig = takesGems ? Popup::Open(PopupType::PopupPiggyBankCollect) : Ref<Popup::PopupBase>();
        if (!pig) return showWin();
        AudioManager::Play_SFX(AudioClipId::PiggyBankCollect);
        pig->postAnimateHideEvent = showWin;
    };
    const auto ads = AdvertisementManager::Instance();
    if (ads && AdvertisementRemoteConfigHandler::Instance().showAdsBeforeShowWin &&
        ads->ShouldShowInterAdOnWin())
        ShowInterstitialAd("win", showPig, AdCount::BeginsAnew);
    else
        showPig();
}

} // namespace game
