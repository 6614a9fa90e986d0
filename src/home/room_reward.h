#pragma once

#include <vector>

#include "rewards/popup_owed_reward.h"

// What a finished room pays. It is owed from the last payment on until the player has it: a game that ends in
// between offers it again at the next arrival.
namespace Decor::RoomReward {

inline constexpr game::Doubling doubling{"room_reward_times", "roomcomplete_x2reward"};

void Owe(int roomId);              // kept with the next save of the player
int OwedRoom();                    // 0: none
std::vector<game::Reward> Goods(); // as they are owed now
void Credit();                     // once for each room

} // namespace Decor::RoomReward
