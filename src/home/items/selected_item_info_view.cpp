/*
 * Leads the price panel from opening to purchase. Setup fills it, Show opens it, Confirm sends the
 * coins or gems off, and Arrived asks UnlockConfirmEvent for the purchase and raises the event for
 * what comes next. isOpen and isPaying decide which touches count in between.
 */
#include "home/items/selected_item_info_view.h"

#include "core/popups/popup_animation_utility.h"
#include "core/sound/audio_manager.h"
#include "home/items/panel_place.h"
#include "home/items/price.h"
#include "home/items/room_data.h"
#include "home/items/transition_event.h"

namespace Decor {

using engine::Ease;
using game::AudioClipId;
using game::AudioManager;
namespace Animations = game::PopupAnimationUtility;

void SelectedItemInfoUIView::Created() {
    exitPanel->OnPointerDownAction = {this, &SelectedItemInfoUIView::Leave};
}

void SelectedItemInfoUIView::Leave() {
    // Once the coins fly, a touch beside the panel can't break off the purchase.
    if (!isPaying) Raise(UITransitionEventId::ItemInfoClose);
}

void SelectedItemInfoUIView::Setup(const std::string& nameKey, const game::Currency& price,
                                   engine::Vec2 position) {
    type = price.type;
    // A subscriber sees 200 for a price of 250 in coins, with 250 on the tag. The tag stays away
    // if both are equal.
    cost = PriceToPay(price);
    iconPosition = position;
    nameText->SetKey(nameKey);
    costText->SetNumber(cost);
    originCostText->SetNumber(price.value);
    discountTag->SetActive(cost != price.value);
    currencyImage->sprite = engine::GetSprite(game::CurrencyDataTable::Instance().GetCurrencySprite(type));
    // Places the panel at once, not only with the next frame.
    Update();
}

// A window may change its shape meanwhile.
void SelectedItemInfoUIView::Update() {
    PlaceBeside(engine::ui::RectTransform::On(*object), iconPosition, 5);
}

void SelectedItemInfoUIView::Show(engine::Callback<> onComplete) {
    exitPanel->object->SetActive(true);
    object->SetActive(true);
    isOpen = false;
    Animations::AnimadeAlpha(canvasGroup, Ease::Linear, 0.25f, 1, 0.2f);
    Animations::AnimateScale(this, Ease::OutBack, 0, 1, 0.25f)
        .OnComplete(this, [onComplete](SelectedItemInfoUIView& me) {
            // Only now can it be confirmed, so a touch on the growing panel buys nothing.
            me.isOpen = true;
            onComplete();
        });
}

void SelectedItemInfoUIView::Hide(bool deactivateExitPanel, engine::Callback<> onComplete) {
    isOpen = false;
    // During a payment the layer stays and goes on catching touches until Arrived removes it.
    if (deactivateExitPanel && !isPaying) exitPanel->object->SetActive(false);
    Animations::AnimateScale(this, Ease::InQuad, 1, 0.25f, 0.25f);
    Animations::AnimadeAlpha(canvasGroup, Ease::Linear, 1, 0, 0.25f)
        .OnComplete(this, [onComplete](SelectedItemInfoUIView& me) {
            me.object->SetActive(false);
            onComplete();
        });
}

void SelectedItemInfoUIView::Confirm() {
    if (!isOpen || isPaying) return;
    // Without a condition the purchase goes ahead.
    if (UnlockCondition && !UnlockCondition()) return;
    // Set before the event is raised, because a listener may call Hide, which reads it.
    isPaying = true;
    Raise(UITransitionEventId::ItemInfoUnlockConfirmed);
    AudioManager::Play_SFX(AudioClipId::CoinFly);
    const bool isCoin = type == game::CurrencyType::Coin;
    // Whatever is not coins takes the gem flight. The flight's length also goes to the counter's
    // effect, so that both run equally long.
    const float duration = (isCoin ? flyingCoin : flyingGem)
                               ->StartWithTarget(iconPosition, {this, &SelectedItemInfoUIView::Arrived});
    (isCoin ? PlayDecreaseCoinEffectEvent : PlayDecreaseGemEffectEvent)(duration, -cost);
}

void SelectedItemInfoUIView::Arrived() {
    AudioManager::Play_SFX(AudioClipId::CoinFlyUnlock);
    // With no UnlockConfirmEvent set, it counts as not paid and the panel's close event follows.
    const bool isPaid = UnlockConfirmEvent && UnlockConfirmEvent();
    // Cleared before the event below, so that its listeners find the panel free again.
    isPaying = false;
    exitPanel->object->SetActive(false);
    Raise(isPaid ? UITransitionEventId::ShowVariant : UITransitionEventId::ItemInfoClose);
}

} // namespace Decor
