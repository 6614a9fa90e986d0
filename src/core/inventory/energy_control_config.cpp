/*
 * Turns the asset's three numbers into points per life and points per time; a zero or negative
 * divisor is logged once and yields 0.
 */
#include "core/inventory/energy_control_config.h"

#include <cmath>

#include "engine/assets.h"
#include "engine/log.h"

namespace game {

std::shared_ptr<const EnergyControlConfig> EnergyControlConfig::Instance() {
    return engine::Resources::Load<EnergyControlConfig>("EnergyControlConfig");
}

int EnergyControlConfig::EnergyPointPerCoin() const {
    if (totalCoin <= 0) {
        engine::LogErrorOnce("EnergyControlConfig: totalCoin must be above 0");
        return 0;
    }
    // 50 energy for 5 lives gives 10; 52 would give 10.4, which is logged and cut to 10.
    const float points = maxEnergy / float(totalCoin);
    if (points != std::floor(points))
        engine::LogErrorOnce("maxEnergy can not be devided by energyCoin exactly!");
    return int(points);
}

float EnergyControlConfig::GetEnergyForTimespan(TimeSpan span) const {
    // With 30 seconds a point, 45 seconds give 1.5: fractions stay.
    if (secondsToRefreshPoint > 0) return float(span.TotalSeconds() / secondsToRefreshPoint);
    engine::LogErrorOnce("EnergyControlConfig: secondsToRefreshPoint must be above 0");
    return 0;
}

} // namespace game
