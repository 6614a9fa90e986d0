#pragma once

#include <string>

#include "engine/fields.h"

namespace game {

// Every kind of goods that the game pays out. Tables and saves of events name them, and count boosters on
// from the first of their row: keep the order.
enum class RewardType {
    CurrencyCoin = 0,
    CurrencyGem = 1,
    CurrencyStamina = 2,
    CurrencyStaminaInf = 3, // unlimited lives, in seconds
    // Start boosters of the classic board.
    StartBoosterMove = 4,
    StartBoosterRocket = 5,
    StartBoosterBomb = 6,
    // What is used within a level: on the classic board, and the last two on the live one.
    IngameBoosterHammer = 7,
    IngameBoosterVRocket = 8,
    IngameBoosterHRocket = 9,
    IngameBoosterCandyPack = 10,
    IngameBoosterShuffle = 11,
    IngameBoosterM3Hammer = 12,
    IngameBoosterM3PowerHammer = 13,
    // Start boosters of the live board, and seconds of their unlimited use.
    Match3BoosterBomb = 14,
    Match3BoosterDisco = 15,
    Match3BoosterVerticalRocket = 16,
    Match3BoosterBombInfi = 17,
    Match3BoosterDiscoInfi = 18,
    Match3BoosterVerticalRocketInfi = 19
};

constexpr auto EnumNames(RewardType) {
    using enum RewardType;
    return engine::Names<RewardType>({{"CurrencyCoin", CurrencyCoin},
                                      {"CurrencyGem", CurrencyGem},
                                      {"CurrencyStamina", CurrencyStamina},
                                      {"CurrencyStaminaInf", CurrencyStaminaInf},
                                      {"StartBoosterMove", StartBoosterMove},
                                      {"StartBoosterRocket", StartBoosterRocket},
                                      {"StartBoosterBomb", StartBoosterBomb},
                                      {"IngameBoosterHammer", IngameBoosterHammer},
                                      {"IngameBoosterVRocket", IngameBoosterVRocket},
                                      {"IngameBoosterHRocket", IngameBoosterHRocket},
                                      {"IngameBoosterCandyPack", IngameBoosterCandyPack},
                                      {"IngameBoosterShuffle", IngameBoosterShuffle},
                                      {"IngameBoosterM3Hammer", IngameBoosterM3Hammer},
                                      {"IngameBoosterM3PowerHammer", IngameBoosterM3PowerHammer},
                                      {"Match3BoosterBomb", Match3BoosterBomb},
                                      {"Match3BoosterDisco", Match3BoosterDisco},
                                      {"Match3BoosterVerticalRocket", Match3BoosterVerticalRocket},
                                      {"Match3BoosterBombInfi", Match3BoosterBombInfi},
                                      {"Match3BoosterDiscoInfi", Match3BoosterDiscoInfi},
                                      {"Match3BoosterVerticalRocketInfi", Match3BoosterVerticalRocketInfi}});
}

// Coins, gems and lives: they stand in the upper row and fly to the top of the screen.
constexpr bool IsCurrency(RewardType type) { return type <= RewardType::CurrencyStaminaInf; }

// Whose count is a length of time in seconds.
constexpr bool IsTime(RewardType type) {
    using enum RewardType;
    return type == CurrencyStamina || type == CurrencyStaminaInf || type == Match3BoosterBombInfi ||
           type == Match3BoosterDiscoInfi || type == Match3BoosterVerticalRocketInfi;
}

// "x3"; of time the whole hours or, below one, minutes: "1h", "30m".
std::string CountText(RewardType type, int count);

// Goods of one kind.
struct Reward {
    RewardType type = RewardType::CurrencyCoin;
    int count = 0;

    FIELDS(type, count)
};

} // namespace game
