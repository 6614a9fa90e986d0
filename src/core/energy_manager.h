#pragma once

#include "core/date_time.h"
#include "core/singletons.h"

namespace ZVMatch3 {

// The lives of the room and car screens, kept as energy that comes back with time.
class EnergyManager : public game::Singleton<EnergyManager> {
public:
    float GetCurrentEnergyValue();
    float GetCurrentEnergyPercent(); // 0 to 1
    void SetEnergy(float energy);
    void FillEnergy();

    int OwnedPlayCoins(); // whole lives
    void SetOwnedPlayCoins(int lives);
    bool IsFullLives();
    bool HasEnergyForOneLife();
    void SpendLifeIfNotFreeEnergy();
    void AddLifeIfNotFreeEnergy();
    double SecPerCoin();
    double SecToNextCoin(); // 0 when full

    bool IsUnlimitedInfiniteEnergy(); // bought for good
    bool IsLimitedFreeEnergyActive(); // bought for a while
    bool IsFreeEnergy() { return IsUnlimitedInfiniteEnergy() || IsLimitedFreeEnergyActive(); }
    game::TimeSpan LimitedEnergyTimespanLeft(); // negative when there is none
};

} // namespace ZVMatch3
