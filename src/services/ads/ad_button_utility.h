#pragma once

#include <cstdint>

namespace KW::AdButtonUtility {

// Local ticks at which it was first asked for: when the ads began.
int64_t StartPlayTime();
// A full-screen ad has just ended: the next one after a button has to wait.
void SaveShowAdTime();

// Shows an interstitial after a button, if all allows one.
void ShowAds(bool forceShowAd);
// `forceShowAd` leaves out what depends on the player and the time.
bool ReadyToShowAd(bool forceShowAd);

} // namespace KW::AdButtonUtility
