#pragma once

namespace game {

// As the app starts, after the player's record and the services: the shop's pop-ups, its rows in
// rewards/features.h, and what the store's orders pay. Orders that a killed run still owes are credited here.
void AddShop();

} // namespace game
