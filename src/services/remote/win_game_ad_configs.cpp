/*
 * Chooses the ad rule for a win by walking a list of rules and taking the first whose level range
 * or play time fits. The Fields functions name the members for JSON.
 */
#include "services/remote/win_game_ad_configs.h"

#include "engine/assets.h"
#include "engine/json.h"
#include "services/basics/logger.h"

namespace game {

bool WinGameAdCondition::IsSatisfy(int level, int timePlay) const {
    switch (type) {
    // Both ends count: 5 to 10 takes in levels 5 and 10, and with levelEnd at -1 it goes on from
    // 5.
    case Condition::LEVEL: return levelStart <= level && (levelEnd == -1 || level <= levelEnd);
    // A lower bound only, so the default of -1 fits any play time from 0 on.
    case Condition::TIME: return timePlayed <= timePlay;
    }
    return false;
}

WinGameAdConfig WinGameAdConfigs::GetCurrent(int level, int timePlay) const {
    // Order matters: a level rule from 0 without end fits every level from 0 on and hides the
    // rules after it.
    for (const WinGameAdConfig& each : configs)
        if (each.condition.IsSatisfy(level, timePlay)) return each;
    return {};
}

// Null when there is no such asset, so callers have to check.
const WinGameAdConfigTable* WinGameAdConfigTable::Instance() {
    const auto all = engine::Resources::LoadAll<WinGameAdConfigTable>();
    return all.empty() ? nullptr : all.front().get(); // the resources keep it
}

void WinGameAdConfigTable::GenerateJson() const { Logger::Error("{}", engine::ToJson(config)); }

void WinGameAdCondition::Fields(engine::Fields<WinGameAdCondition>& f) {
    f("type", &WinGameAdCondition::type);
    f("levelStart", &WinGameAdCondition::levelStart);
    f("levelEnd", &WinGameAdCondition::levelEnd);
    f("timePlayed", &WinGameAdCondition::timePlayed);
}

void WinGameAdConfig::Fields(engine::Fields<WinGameAdConfig>& f) {
    f("condition", &WinGameAdConfig::condition);
    f("winGameAdType", &WinGameAdConfig::winGameAdType);
    f("winGameAdCount", &WinGameAdConfig::winGameAdCount);
    f("winGameAdPeriod", &WinGameAdConfig::winGameAdPeriod);
}

void WinGameAdConfigs::Fields(engine::Fields<WinGameAdConfigs>& f) {
    f("configs", &WinGameAdConfigs::configs);
}

void WinGameAdConfigTable::Fields(engine::Fields<WinGameAdConfigTable>& f) {
    f("config", &WinGameAdConfigTable::config);
}

} // namespace game
