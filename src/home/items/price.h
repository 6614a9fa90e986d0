#pragma once

#include "core/player/room_progress.h"

// Prices of the things in a room.
namespace Decor {

// Of a look; none if it is the player's.
std::optional<game::Currency> PriceOf(const game::DesignItemData& item, int variant);

// What the player pays: subscribers give four fifths of a price in coins.
int PriceToPay(const game::Currency& cost);

// Whether the player has that much. Only coins and gems can be paid with.
bool CanPay(const game::Currency& cost);

// Takes it, and tells the counters.
void Pay(const game::Currency& cost);

void TellCounters(); // how many coins and gems there are

} // namespace Decor
