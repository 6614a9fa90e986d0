#pragma once

#include <vector>

#include "rewards/reward_type.h"

// What a finished room pays. It is owed from the last payment on until the player has it: a game that ends in
// between offers it again at the next arrival.
namespace Decor::RoomReward {

void Owe(int roomId);
int OwedRoom();                    // 0: none
void Double();                     // an ad was watched for it
std::vector<game::Reward> Goods(); // as they are owed now
void Credit();                     // once for each room

} // namespace Decor::RoomReward
