#pragma once

#include <functional>
#include <string>

namespace game {

// Asks the player, in a panel of the system, whether to pay that price.
void ShowStorePanel(const std::string& price, std::function<void(bool isBought)> answered);

} // namespace game
