#pragma once

#include "rewards/reward_type.h"

namespace game {

// The wheel with eight prizes. A day has a free spin, or some more for members; one for an ad comes back
// after four hours; and gems always buy one.
struct SpinUtility {
    static constexpr int timeOfAdSpin = 4 * 3600; // in seconds, until the next one

    static bool Available();                        // the player has come so far
    static bool SpinAvailable();                    // a free one
    static float GetRemainingFreeSpinAdsDuration(); // seconds until the next one for an ad

    // Where the wheel stops, in whole degrees below 360. Its prize is the player's from that moment on, and
    // saved together with all that the spin has cost.
    static int Draw();
    static Reward PrizeAt(int degrees);
};

} // namespace game
