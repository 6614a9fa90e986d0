#pragma once

#include <vector>

#include "core/basics/singletons.h"
#include "core/popups/popup_system.h"
#include "rewards/reward_type.h"

namespace game {

// The membership: a subscription that gives more lives and spins, no ads, a gift every day, and lower prices,
// which their sellers ask for here.
class SeniorMemberManager : public Singleton<SeniorMemberManager> {
public:
    bool isEnableVip = true; // it is offered

    bool isSeniorMember() const;
    bool isOffered() const; // at the player's level

    static constexpr Reward dailyGift{RewardType::CurrencyGem, 50};

    static std::vector<Reward> WelcomeGoods(); // with the first subscription only
    void SubscriptionSuccess();                // everything but these goods; the caller saves
    void Restore();                            // on a new device
    void End();                                // it isn't paid any longer

    // The daily gift, and the day's free spins once more.
    bool isGiftReady() const;
    void ApplySeniorMemberGift(bool force = false); // `force`: also before it is ready

    // Once a day more moves cost half. Whoever sells them sets the time of the next.
    bool isDiscountOutOfMoveReady() const;

    static void ShowPopup(Popup::CurrentPopupBehaviour popupBehaviour);
};

} // namespace game
