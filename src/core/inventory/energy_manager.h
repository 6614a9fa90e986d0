#pragma once

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"

namespace ZVMatch3 {

// The lives of the room and car screens, kept as energy that comes back with time. A device clock that was
// set back takes none away.
class EnergyManager : public game::Singleton<EnergyManager> {
public:
    float GetCurrentEnergyValue();
    float GetCurrentEnergyPercent(); // 1 when full, more with lives beyond that
    float MaxEnergy() const;
    void SetEnergy(float energy); // comes back from there, from now on
    void FillEnergy() { SetEnergy(MaxEnergy()); }
    void GainEnergy(float energy) { SetEnergy(GetCurrentEnergyValue() + energy); }
    void SpendEnergy(float energy); // unless it is free
    bool HasEnoughEnergy(float needed) { return IsFreeEnergy() || needed <= GetCurrentEnergyValue(); }
    game::TimeSpan TimeSpanTillEnergyFull();

    int OwnedPlayCoins(); // whole lives
    void SetOwnedPlayCoins(int lives);
    void AddCoins(int lives); // negative takes; above the maximum only whole lives stay
    void ConsumeCoin(int lives);
    bool IsFullLives();
    bool HasEnergyForOneLife() { return IsFreeEnergy() || OwnedPlayCoins() > 0; }
    void SpendLifeIfNotFreeEnergy();
    void AddLifeIfNotFreeEnergy();
    double SecPerCoin() const;
    double SecToNextCoin(); // 0 when full

    bool IsUnlimitedInfiniteEnergy() const; // bought for good
    bool IsLimitedFreeEnergyActive() const; // bought for a while
    bool IsFreeEnergy() const { return IsUnlimitedInfiniteEnergy() || IsLimitedFreeEnergyActive(); }
    game::TimeSpan LimitedEnergyTimespanLeft() const; // negative when there is none
    void UpdateLimitedEnergy(double seconds);         // takes them from what was bought
};

} // namespace ZVMatch3
