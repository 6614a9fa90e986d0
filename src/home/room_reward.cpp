/*
 * Keeps the debt as a single room number in the settings, and multiplies the goods when they are
 * asked for.
 */
#include "home/room_reward.h"

#include "engine/settings_store.h"
#include "rewards/credit.h"

namespace Decor::RoomReward {

const std::string RoomKey = "room_reward_owed";

void Owe(int roomId) { engine::Settings().SetInt(RoomKey, roomId); }
int OwedRoom() { return engine::Settings().Int(RoomKey); }

std::vector<game::Reward> Goods() {
    const int times = doubling.Times();
    // With a factor of 2 this makes 3600 and 1000.
    return {{game::RewardType::CurrencyStaminaInf, 1800 * times},
            {game::RewardType::CurrencyCoin, 500 * times}};
}

void Credit() {
    if (OwedRoom() == 0) return;
    // Goods must be read before the callback resets the factor.
    game::Credit(Goods(), [] {
        Owe(0);
        doubling.SetTimes(1);
    });
}

} // namespace Decor::RoomReward
