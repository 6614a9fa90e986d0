#pragma once

#include <memory>

#include "core/basics/date_time.h"
#include "engine/fields.h"

namespace game {

// How fast the energy of the room and car screens comes back, and how much of it makes a life: the settings
// asset "EnergyControlConfig".
struct EnergyControlConfig {
    float maxEnergy = 50;
    int secondsToRefreshPoint = 30;
    int totalCoin = 5; // lives when full

    // None if there is no such asset, which is looked for again next time.
    static std::shared_ptr<const EnergyControlConfig> Instance();

    int EnergyPointPerCoin() const; // for one life; 0 where there can be none
    float CoinsToEnergy(int lives) const { return float(lives * EnergyPointPerCoin()); }
    float GetEnergyForTimespan(TimeSpan span) const; // what comes back in that time

    TimeSpan TimeToGainEnergy(float points) const {
        return TimeSpan::FromSeconds(double(secondsToRefreshPoint) * int(points));
    }

    FIELDS(maxEnergy, secondsToRefreshPoint, totalCoin)
};

} // namespace game
