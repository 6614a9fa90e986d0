/*
 * Shows the player's lives and the time to the next, and fills them up for gems or adds one for a
 * watched ad. A routine redraws the state every second, while both ways of getting lives credit
 * the player, tell the counters and end in the same closing step, which first reports success to
 * the asker.
 */
#include "shop/store/popup_stamina_store.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "rewards/credit.h"
#include "rewards/give_rewards.h"
#include "services/ads/reported_ads.h"
#include "services/reports/app_event_tracker.h"
#include "shop/store/popup_gem_store.h"

namespace game {

using engine::Ref;

namespace {

void TellCounters() {
    TellCounter(RewardType::CurrencyGem, false);
    TellCounter(RewardType::CurrencyStamina);
}

} // namespace

void OpenStaminaStore() {
    Popup::Open(PopupType::PopupStaminaStore, {.current = Popup::CurrentPopupBehaviour::HideTemporary});
}

void PopupStaminaStore::Enabled() { Run(CountDown()); }

void PopupStaminaStore::Show() {
    AnimateShow();
    look.txtGemPrice->SetNumber(gemPrice);
}

void PopupStaminaStore::UpdateStamina() {
    Stamina& stamina = PlayerData::Current().stamina;
    const int left = stamina.GetRemainingTime();
    look.staminaTimeText->SetText(stamina.IsFull() ? CustomLocalization::Get("full")
                                                   : DateTimeUtility::ToMinuteSecond(left));
    look.staminaCountText->SetNumber(stamina.count);
    ShowHearts(look, stamina.count, PlayerData::MaxStaminaCount());
    // Both offers disappear when the lives are full, and the next redraw brings them back once one
    // is missing.
    for (const auto& button : {look.lifeByAd, look.refill}) button->object->SetActive(!stamina.IsFull());
}

engine::Routine PopupStaminaStore::CountDown() {
    // Has no end of its own. A life that comes back while the pop-up is open shows within about a
    // second.
    while (true) {
        UpdateStamina();
        co_await engine::Seconds{1};
    }
}

void PopupStaminaStore::End() {
    acceptEvent({});
    CloseInternal();
}

void PopupStaminaStore::Refill() {
    PlayerData& player = PlayerData::Current();
    // Comes before the test for full lives, since the display may be up to a second old and a life
    // may have come back meanwhile; gems would then be spent on nothing.
    player.stamina.Settle();
    if (!canClose || player.stamina.IsFull()) return;
    // Leaves before anything is credited, and this pop-up closes for the gem shop instead of
    // waiting under it.
    if (player.gemCount < gemPrice) return OpenGemStore(Popup::CurrentPopupBehaviour::Close);
    AudioManager::Play_SFX(AudioClipId::Purchased);
    // The price goes in as a negative amount, together with the lives it pays for, so both are
    // booked in one call.
    Credit(
        {{RewardType::CurrencyGem, -gemPrice}, {RewardType::CurrencyStamina, PlayerData::MaxStaminaCount()}});
    TellCounters();
    End();
}

void PopupStaminaStore::ReceiveLife() {
    ShowRewardedAd("stamina_store", [me = Ref(this)] {
        AudioManager::Play_SFX(AudioClipId::Purchased);
        Credit({{RewardType::CurrencyStamina, 1}}); // whatever has become of the pop-up
        TellCounters();
        // The player may have closed the pop-up during the ad; then there is nothing left to end,
        // but the life has been given.
        if (me) me->End();
    });
}

namespace {

Ref<PopupStaminaStore> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "lives store", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupStaminaStore>();
    popup->look = AddLivesShopLook(place);
    const LivesShopLook& look = popup->look;
    look.refill->onClick += {popup, &PopupStaminaStore::Refill};
    look.lifeByAd->onClick += {popup, &PopupStaminaStore::ReceiveLife};
    look.close->onClick += {popup, &PopupStaminaStore::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupStaminaStore> PopupStaminaStoreTemplate{"PopupStaminaStore", Recipe};

} // namespace game
