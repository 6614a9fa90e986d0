#pragma once

#include <array>

#include "rewards/reward_type.h"

namespace game {

enum class FreeGemType { Free = 0, Ad = 1, IAP = 2 }; // for a tap, after an ad, bought

struct FreeGemAdsDataPack {
    int idPack; // from 1 on
    Reward reward;
    FreeGemType type = FreeGemType::Free;
    const char* bundleId = ""; // the product of a bought one
    float discountPercent = 0; // that its old price suggests
};

// Twelve gifts, taken one after the other. A cycle begins when they are looked at, and lasts a day.
struct FreeGemAdsUtility {
    static constexpr int levelUnlock = 3;
    static constexpr int timeReset = 24; // hours
    static const std::array<FreeGemAdsDataPack, 12> rewardsData;

    static bool Available(); // the cycle hasn't run out, or none has begun
    static float GetRemainingFreeGemAdsDuration();
    static void SetTimeResetPack(); // begins a new cycle if none runs

    // How many of this cycle have been taken: 0 again after the last one, or once they are shown with nine
    // taken.
    static int GetRewardCounter();
    static void Count(const FreeGemAdsDataPack& taken);
    static void IncreaseFreeGemAdCounter();
    static void WrapCounter();
};

} // namespace game
