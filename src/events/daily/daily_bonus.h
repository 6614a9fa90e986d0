#pragma once

#include <vector>

#include "rewards/reward_type.h"

namespace game {

// A reward for each day on which the player comes for it: seven in a row, and again from the first. Missed
// days neither skip nor reset anything.
struct DailyBonusUtility {
    static bool Available(); // today's is still there, and so is an ad to double it
    static bool IsClaimedToday();
    static int GetCurrentDay(); // of the next one, 0 to 6
    static std::vector<Reward> RewardsOf(int day, int multiplier);

    static void SaveLastReceiveTimeAsPresent();
    static void IncreaseCurrentDay();
};

} // namespace game
