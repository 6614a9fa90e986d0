/*
 * Shows the membership's price or its bought tag, and carries a purchase from the press of the
 * button to what the player sees afterwards. Recipe builds the look and ties its buttons to the
 * methods, while Refresh fills in what the store and the membership manager say. A press goes to
 * Sell, whose callback may run much later, so the callback looks for the pop-up anew instead of
 * keeping a reference to it.
 */
#include "shop/store/popup_subscription.h"

#include "core/popups/popup_lite_message.h"
#include "core/scenes/zv_util.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "engine/system/device.h"
#include "services/basics/outside_pages.h"
#include "shop/store/popup_vip_message.h"
#include "shop/store/sales.h"
#include "shop/store/senior_member_manager.h"

namespace game {

void PopupSubscription::Refresh() {
    const std::string price = IAPManager::Instance()->GetPrice(productId);
    const bool isBought = SeniorMemberManager::Instance().isSeniorMember();
    look.subscriptionText->SetText(CustomLocalization::GetWith("membership_price", price));
    ZVUtil::SetActive(look.priceText, !isBought);
    look.priceText->SetText(price);
    ZVUtil::SetActive(look.boughtTag, isBought);
}

void PopupSubscription::BuyButtonPress() {
    if (SeniorMemberManager::Instance().isSeniorMember())
        return PopupUtility::OpenPopupLiteMessage(CustomLocalization::Get("vip_already"));
    Sell(productId, "popup_subscription", [](const std::vector<Reward>& goods) {
        const auto me = engine::Find<PopupSubscription>(true); // maybe it was opened again meanwhile
        AudioManager::Play_SFX(AudioClipId::Purchased);
        // Copied before anything is opened, because the message or the rewards take this pop-up's
        // place and it may be gone when the call is made. With no pop-up found, an empty callback
        // stands in.
        const auto accepted = me ? me->acceptEvent : engine::Callback<const std::any&>();
        // Whoever subscribed before gets no welcome goods, so a renewed membership is answered
        // with a message instead of a show of rewards.
        if (goods.empty())
            PopupVIPMessage::Open("sub_resub_noti", PopupVIPMessage::CharAnim::WIN, me);
        else
            ShowRewards(goods, {.replaces = me,
                                .spacing = {2.6f, 3}, // room for four digits side by side
                                .title = CustomLocalization::Get("membership"),
                                .countUp = false});
        TellCounter(RewardType::CurrencyStamina);
        accepted({});
    });
}

void PopupSubscription::PolicyButton() { engine::Device::Get().OpenWeb(OutsidePages::PrivacyPolicy); }

namespace {

engine::Ref<PopupSubscription> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "subscription", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupSubscription>();
    popup->look = AddSubscriptionLook(place);
    const SubscriptionLook& look = popup->look;
    look.buyButton->onClick += {popup, &PopupSubscription::BuyButtonPress};
    look.policy->onClick += {popup, &PopupSubscription::PolicyButton};
    look.close->onClick += {popup, &PopupSubscription::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupSubscription> PopupSubscriptionTemplate{"PopupSubscription", Recipe};

} // namespace game
