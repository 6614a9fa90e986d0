#pragma once

#include "core/player_data.h"
#include "core/singletons.h"

namespace game {

// Gives plenty of everything, for whoever tries out the game.
class Hack : public MonoSingleton<Hack> {
public:
    void hack1000000gem() { PlayerData::Current().AddGem(1000000); }
    void hack1000000coin() { PlayerData::Current().AddCoin(1000000); }
    void hack1000000energy() { PlayerData::Current().AddStamina(1000000); }
};

} // namespace game
