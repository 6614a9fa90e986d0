/*
 * Builds a pop-up from the earn-coins look and wires its three buttons to methods that open the
 * game start pop-up, show a rewarded ad or close it; the template at the end carries that recipe.
 */
#include "home/hud/popup_require_challenge.h"

#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "flow/looks/earn_coins_look.h"
#include "rewards/give_rewards.h"
#include "services/ads/advertisement_manager.h"

namespace game {

void PopupRequireChallenge::GetMoreChallenges() { Popup::Open(PopupType::PopupGameStart); }

void PopupRequireChallenge::GetAds100Coin() {
    // The coins are given only inside the callback, so nothing is paid out unless ShowRewardedAd
    // calls it. It captures a reference to this popup to tell GiveRewards what is replaced.
    AdvertisementManager::Instance()->ShowRewardedAd([me = engine::Ref<Popup::PopupBase>(this)] {
        AudioManager::Play_SFX(AudioClipId::AddCoin);
        GiveRewards({{RewardType::CurrencyCoin, 100}}, {.replaces = me});
    });
}

namespace {

engine::Ref<PopupRequireChallenge> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "earn coins", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupRequireChallenge>();
    const EarnCoinsLook look = AddEarnCoinsLook(place);
    look.play->onClick += {popup, &PopupRequireChallenge::GetMoreChallenges};
    look.coinsByAd->onClick += {popup, &PopupRequireChallenge::GetAds100Coin};
    look.close->onClick += {popup, &PopupRequireChallenge::ClosePressed};
    return popup;
}

} // namespace

const engine::Template<PopupRequireChallenge> PopupRequireChallengeTemplate{"PopupRequireChallenge", Recipe};

} // namespace game
