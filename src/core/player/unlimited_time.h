#pragma once

#include <string>

#include "engine/fields.h"

namespace game {

// A while of unlimited use, kept as the moment it was given and its length. It runs out while the app is
// closed too, and a device clock that was set back neither ends nor prolongs it beyond what was given.
struct UnlimitedTime {
    std::string lastTimeInfinityAdded; // UTC; empty: never given
    int infinityTime = 0;              // seconds from that moment; -1 once they have run out

    int GetInfinityRemainingTime(); // seconds left, 0 when there are none
    void AddInfinity(int seconds);  // longer, or from now on if none is running

    static void Fields(engine::Fields<UnlimitedTime>& f) {
        f("lastTimeInfinityAdded", &UnlimitedTime::lastTimeInfinityAdded);
        f("infinityTime", &UnlimitedTime::infinityTime);
    }
};

using HeadStartBoosterInfinity = UnlimitedTime;

} // namespace game
