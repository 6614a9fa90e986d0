#include "home/room_reward.h"

#include "engine/settings_store.h"
#include "rewards/credit.h"

namespace Decor::RoomReward {
namespace {

const std::string roomKey = "room_reward_owed", timesKey = "room_reward_times";

void Write(int roomId, int times) {
    engine::Settings().SetInt(roomKey, roomId);
    engine::Settings().SetInt(timesKey, times);
    engine::Settings().Flush();
}

} // namespace

void Owe(int roomId) { Write(roomId, 1); }
int OwedRoom() { return engine::Settings().Int(roomKey); }
void Double() { Write(OwedRoom(), 2); }

std::vector<game::Reward> Goods() {
    const int times = engine::Settings().Int(timesKey, 1);
    return {{game::RewardType::CurrencyStaminaInf, 1800 * times},
            {game::RewardType::CurrencyCoin, 500 * times}};
}

void Credit() {
    if (OwedRoom() != 0) game::Credit(Goods(), [] { Write(0, 1); });
}

} // namespace Decor::RoomReward
