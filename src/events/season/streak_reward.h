#pragma once

#include "rewards/popup_owed_reward.h"

// What every second win in a row earns during the winter's event. It is owed from that win on until the
// player has it, also if the streak is broken before it was to be seen.
namespace game::StreakReward {

inline constexpr Doubling doubling{"streak_reward_times", "winstreak_x2reward"};

void CountWin();      // does nothing out of season
int StepOf(int wins); // the branch of the tree that so many wins have reached, from 2 on
Reward RewardAt(int step);
int OwedWins();              // the wins in a row for which it is owed
std::vector<Reward> Goods(); // what is owed now
void Credit();

} // namespace game::StreakReward
