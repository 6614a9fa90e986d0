#pragma once

#include <functional>
#include <string>
#include <vector>

#include "rewards/give_rewards.h"
#include "services/store/iap_manager.h"

// What the store's products pay, and how pop-ups sell them.
namespace game {

// What a product pays to the player as things are now, in the order in which it is shown.
std::vector<Reward> GoodsOf(const std::string& productId);

// Gives what was paid for, with all that it marks in the player's record: no ads, the week's pack bought, the
// pig's next level. It is saved together with what `also` changes. No pop-up: an order may also come with a
// later start. False if nothing was given: nobody sells that product, or it couldn't be saved.
bool CreditOrder(const StoreOrder& order, const std::function<void()>& also);

// Bought for good, maybe on another device: comes back without goods.
void RestorePurchase(const std::string& productId);
// Nobody pays for it any longer.
void EndSubscription(const std::string& productId);

// Asks the store. When the player has paid, the goods are shown in place of the pop-up that sells them, and
// its acceptEvent is told.
//
//     Sell("weekly_pack", "weekly_pack", {.replaces = this});
void Sell(const std::string& productId, const std::string& position, const RewardShow& show);

// The same for those that show the goods in a way of their own, with a sound of their own.
void Sell(const std::string& productId, const std::string& position,
          std::function<void(const std::vector<Reward>& goods)> sold);

} // namespace game
