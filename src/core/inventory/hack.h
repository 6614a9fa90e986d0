#pragma once

#include "core/basics/float_range.h"
#include "core/inventory/zv_player_settings.h"
#include "core/player/player_data.h"

// For whoever tries out the game.
namespace game {

// Gives plenty of everything.
class Hack : public MonoSingleton<Hack> {
public:
    void hack1000000gem() { PlayerData::Current().AddGem(1000000); }
    void hack1000000coin() { PlayerData::Current().AddCoin(1000000); }
    void hack1000000energy() { PlayerData::Current().AddStamina(1000000); }
};

// Gives some coins of the room and car screens.
class PlayButton : public engine::Component {
public:
    FloatRange coins;

    void Press() { Wallet().AddCurrency(ZVMatch3::CurrencyType::coins, int(coins.Random())); }
};

} // namespace game
