/*
 * Pops the panel in from zero scale whenever it is enabled, ending older tweens first so they
 * don't work against the new one, and switches it off once there is nothing to offer.
 */
#include "home/hud/subscription_panel.h"

#include "shop/store/senior_member_manager.h"

namespace Decor {

void SubscriptionPanel::Enabled() {
    engine::KillTweens(*object);
    object->SetLocalScale(engine::Vec3(0));
    engine::Scale(this, 1, duration).SetDelay(delay).SetEase(ease);
}

void SubscriptionPanel::Update() {
    const auto& membership = game::SeniorMemberManager::Instance();
    if (!membership.isOffered() || membership.isSeniorMember()) object->SetActive(false);
}

void SubscriptionPanel::Pressed() {
    game::SeniorMemberManager::ShowPopup(Popup::CurrentPopupBehaviour::KeepShowing);
}

} // namespace Decor
