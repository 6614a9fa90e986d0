#pragma once

namespace Decor {

// Greets the player who arrives at home with one pop-up at most: a gift, an event, or the offer whose turn it
// is at this level. Offers come only after a level was played in this run (`hasPlayed`).
void HandleStartPopups(bool hasPlayed);

} // namespace Decor
