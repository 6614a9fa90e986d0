#pragma once

#include <vector>

#include "core/basics/date_time.h"
#include "core/player/match3_enums.h"

namespace ZVMatch3 {

// What the room and car screens give: their money, what helps in a level, and energy for some hours.
struct Gift {
    enum class GiftType { Coins = 0, Powerup = 1, Booster = 2, Energy = 3, Stars = 4 };

    friend constexpr auto EnumNames(GiftType) {
        using enum GiftType;
        return engine::Names<GiftType>({{"Coins", Coins},
                                        {"Powerup", Powerup},
                                        {"Booster", Booster},
                                        {"Energy", Energy},
                                        {"Stars", Stars}});
    }

    GiftType giftType = GiftType::Coins;
    PowerupType powerupType = PowerupType::Hammer;
    BoosterType boosterType = BoosterType::BombBooster;
    int amount = 0;
    int hours = 0;

    game::TimeSpan Duration() const { return game::TimeSpan::FromSeconds(hours * 3600.0); }

    static Gift CreateCoins(int amount) { return {.giftType = GiftType::Coins, .amount = amount}; }
    static Gift CreateStars(int amount) { return {.giftType = GiftType::Stars, .amount = amount}; }

    static Gift CreatePowerup(PowerupType type, int amount) {
        return {.giftType = GiftType::Powerup, .powerupType = type, .amount = amount};
    }

    static Gift CreateBooster(BoosterType type, int amount) {
        return {.giftType = GiftType::Booster, .boosterType = type, .amount = amount};
    }

    static Gift CreateEnergy(int hours) { return {.giftType = GiftType::Energy, .hours = hours}; }

    FIELDS(giftType, powerupType, boosterType, amount, hours)
};

// What lies in one box.
struct GiftsDefinition {
    std::vector<Gift> gifts;

    void Add(const Gift& gift) { gifts.push_back(gift); }
    void ConsumeGift() const; // gives all of it to the player, as a whole

    FIELDS(gifts)
};

} // namespace ZVMatch3
