/*
 * Lays out the gifts as a row of cards with the current one in front, and takes that one by a tap,
 * an ad or a purchase. Fill builds the row and turns it by the number of gifts taken. WatchAds
 * starts the taking, OnRewardSucessful pays and locks the pop-up, and MoveUp unlocks it and turns
 * the row by one when the reward has been closed. The front of freeGemAdRewards therefore has to
 * be the current gift whenever canWatchAds is true and the row is filled.
 */
#include "events/daily/popup_free_gem_ads.h"

#include <algorithm>

#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_lite_message.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "rewards/credit.h"
#include "rewards/give_rewards.h"
#include "rewards/reward_item_table.h"
#include "services/ads/reported_ads.h"
#include "services/basics/internet_reachability.h"
#include "services/reports/app_event_tracker.h"
#include "services/store/iap_manager.h"

namespace game {

using engine::Ref;

namespace {

UIFreeGemAdReward AddGift(const FreeGiftsLook& look, const FreeGemAdsDataPack& data) {
    const auto place =
        engine::ui::Builder(*look.gemPacks->object).Empty({.name = "place", .size = {326, 490}});
    // The card keeps a pointer into the static table, not a copy; OnRewardSucessful later knows
    // the gift by that address.
    UIFreeGemAdReward gift{&data, place, AddGiftCard(place)};
    const GiftCard& card = gift.card;
    card.icon->sprite = RewardSpriteTable::Get(data.reward.type);
    card.txtCount->SetText(CountText(data.reward.type, data.reward.count));
    card.freeButton->SetActive(data.type == FreeGemType::Free);
    card.adButton->SetActive(data.type == FreeGemType::Ad);
    card.iapButton->SetActive(data.type == FreeGemType::IAP);
    if (data.type == FreeGemType::IAP) {
        card.price->SetText(IAPManager::Instance()->GetPrice(data.bundleId));
        card.oldPrice->SetText(IAPManager::Instance()->GetFakePrice(data.bundleId, data.discountPercent));
    }
    return gift;
}

void SlideIn(engine::SceneObject& card) {
    engine::KillTweens(card);
    // The start is relative and the end is not: a card stopped at x = 40 sets out again from 190,
    // and still comes to rest at 0.
    card.SetLocalPosition(card.LocalPosition() + engine::Vec3(150, 0, 0));
    engine::MoveLocalX(card, 0, 0.7f).SetEase(engine::Ease::OutBack).SetDelay(0.2f);
}

void Rock(engine::SceneObject& icon, float degrees) {
    engine::KillTweens(icon);
    // With 6 it starts at -6 and swings to 6 and back without end. With 0 it is only stopped and
    // set upright, as a card that isn't the current one needs.
    icon.SetLocalEuler({0, 0, -degrees});
    if (degrees > 0)
        engine::RotateZ(icon, degrees, 0.6f)
            .SetEase(engine::Ease::InOutSine)
            .SetLoops(engine::Endless, engine::Loop::BackAndForth);
}

} // namespace

void UIFreeGemAdReward::Show(bool isCurrent) const {
    place->SetActive(true);
    card.glow->SetActive(isCurrent);
    card.claimedObject->SetActive(!isCurrent);
    card.buttonPack->interactable = isCurrent;
    SlideIn(*card.buttonPack->object);
    Rock(*card.icon->object, isCurrent ? 6 : 0);
}

void PopupFreeGemAds::Show() {
    // Stays so until Fill has built the row, after the quarter of a second in which the pop-up
    // fades in.
    canClose = false;
    PopupAnimationUtility::AnimadeAlpha(canvasGroup, engine::Ease::Linear, 0.25f, 1, 0.25f);
    AfterAnimation(0.25f, {this, &PopupFreeGemAds::Fill});
}

void PopupFreeGemAds::Fill() {
    // Has to come before the countdown: a cycle that has run out is renewed here, so that the
    // countdown starts with time left and the counter read below is that of the new cycle.
    FreeGemAdsUtility::SetTimeResetPack();
    countdown->Begin(FreeGemAdsUtility::GetRemainingFreeGemAdsDuration, {this, &PopupFreeGemAds::BeginAnew});
    for (const UIFreeGemAdReward& gift : freeGemAdRewards) engine::Destroy(gift.place);
    freeGemAdRewards.clear();
    for (const FreeGemAdsDataPack& data : FreeGemAdsUtility::rewardsData) {
        freeGemAdRewards.push_back(AddGift(look, data));
        freeGemAdRewards.back().card.buttonPack->onClick += {this, &PopupFreeGemAds::WatchAds};
    }
    // With four taken, gift 5 comes to the front and gifts 1 to 4 go to the back. The clamp keeps
    // the turning point inside the row whatever number was saved; at 12 it is the end, and the
    // order stays. The counter is read before UpdateRewardPack, which may clear it.
    const int taken = std::clamp(FreeGemAdsUtility::GetRewardCounter(), 0, int(freeGemAdRewards.size()));
    std::ranges::rotate(freeGemAdRewards, freeGemAdRewards.begin() + taken);
    UpdateRewardPack();
    canClose = true;
    postAnimateShowEvent();
}

void PopupFreeGemAds::BeginAnew() {
    // While a taken gift is being shown, MoveUp is still to come. If the row were filled anew
    // before that, MoveUp would push its first gift to the back untaken.
    LoopDelayDo([this] { return !canWatchAds; }, [this] { Fill(); });
}

void PopupFreeGemAds::UpdateRewardPack() {
    for (size_t i = 0; i < freeGemAdRewards.size(); i++) {
        const UIFreeGemAdReward& gift = freeGemAdRewards[i];
        // The row was turned in the vector only, so the places have to be put in the same order in
        // the scene. Index 0 is current, 1 to 3 are next, and from 4 on they are hidden.
        gift.place->SetSiblingIndex(int(i));
        if (i == 0)
            gift.SetAsCurrent();
        else if (i < 4)
            gift.SetAsNext();
        else
            gift.SetAsClaimed();
    }
    FreeGemAdsUtility::WrapCounter();
}

void PopupFreeGemAds::WatchAds() {
    if (!FreeGemAdsUtility::Available() || !canWatchAds) return;
    // Each card's button leads here, but the gift is taken from the front of the row; Show leaves
    // only that card's button open to taps.
    const FreeGemAdsDataPack& gift = *freeGemAdRewards.front().data;
    if (gift.type == FreeGemType::Free) return OnRewardSucessful(gift);
    if (!ServiceUtility::InternetAvailable())
        return PopupUtility::OpenPopupLiteMessage(
            CustomLocalization::Get(gift.type == FreeGemType::Ad ? "load_ads_fail" : "required_connection"));

    // The reference is to an entry of the static table, and the function called is static, so this
    // can still run when the pop-up is gone.
    const auto take = [&gift] { OnRewardSucessful(gift); };
    if (gift.type == FreeGemType::Ad) {
        ShowRewardedAd("free_gift_ad_" + std::to_string(FreeGemAdsUtility::GetRewardCounter()), take);
    } else {
        IAPManager::Instance()->PurchaseButtonClick(
            gift.bundleId, [take](const StoreOrder&) { take(); },
            [](PurchaseFailure) { engine::LogError("Purchase failed"); }, "popup_free_gift");
    }
}

// What was bought has been credited and counted with its order. By then the pop-up may have gone, have been
// opened again, or show the next cycle.
void PopupFreeGemAds::OnRewardSucessful(const FreeGemAdsDataPack& gift) {
    const Ref<PopupFreeGemAds> open = engine::Find<PopupFreeGemAds>(true);
    // Only a pop-up that still has this very gift in front is locked and later moved up. Otherwise
    // popup stays null, and a row that shows something else isn't turned.
    const bool isShown = open && !open->freeGemAdRewards.empty() && open->freeGemAdRewards[0].data == &gift;
    const Ref<PopupFreeGemAds> popup = isShown ? open : nullptr;
    if (popup) popup->canWatchAds = popup->canClose = false;
    if (gift.type != FreeGemType::IAP) Credit({gift.reward}, [&] { FreeGemAdsUtility::Count(gift); });
    ShowRewards({gift.reward}, {.spacing = {1.5f, 3}, .closed = {popup, &PopupFreeGemAds::MoveUp}});
    AudioManager::Play_SFX(AudioClipId::DailyBonus);
}

void PopupFreeGemAds::MoveUp() {
    canWatchAds = canClose = true;
    // The taken gift goes to the back, where UpdateRewardPack hides it: 5, 6, 7, 8 on the shelf
    // become 6, 7, 8, 9. The saved counter isn't touched here, as it was raised with the credit.
    std::ranges::rotate(freeGemAdRewards, freeGemAdRewards.begin() + 1);
    UpdateRewardPack();
}

namespace {

Ref<PopupFreeGemAds> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "free gifts", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupFreeGemAds>();
    popup->look = AddFreeGiftsLook(place);
    // The cards aren't made here but in Fill, as they depend on the player's progress and are made
    // again for each cycle.
    popup->countdown = place.Add<CountdownText>();
    popup->countdown->text = popup->look.cooldownTimeText;
    popup->countdown->showsDays = false;
    popup->look.close->onClick += {popup, &PopupFreeGemAds::CloseButtonPressed};
    return popup;
}

} // namespace

const engine::Template<PopupFreeGemAds> PopupFreeGemAdsTemplate{"PopupFreeGemAds", Recipe};

} // namespace game
