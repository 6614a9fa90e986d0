#include "screens/debug/stages_analytics_db.h"

#include <algorithm>

namespace ZVMatch3 {

StagesAnalyticsDB::StageData* StagesAnalyticsDB::GetStageData(int index) {
    const auto found = std::ranges::find(stages, index, &StageData::stageIndex);
    return found == stages.end() ? nullptr : &*found;
}

StagesAnalyticsDB::StageData& StagesAnalyticsDB::GetOrCreateStageData(int index) {
    StageData* known = GetStageData(index);
    return known ? *known : stages.emplace_back(StageData{.stageIndex = index});
}

void StagesAnalyticsDB::StageData::MovesData::Fields(engine::Fields<MovesData>& f) {
    f("passed", &MovesData::passed);
    f("moves", &MovesData::moves);
    f("games", &MovesData::games);
}

void StagesAnalyticsDB::StageData::PlayedData::Fields(engine::Fields<PlayedData>& f) {
    f("timesPlayed", &PlayedData::timesPlayed);
    f("games", &PlayedData::games);
}

void StagesAnalyticsDB::StageData::Fields(engine::Fields<StageData>& f) {
    f("stageIndex", &StageData::stageIndex);
    f("moves", &StageData::moves);
    f("playedData", &StageData::playedData);
    f("usersStarted", &StageData::usersStarted);
}

} // namespace ZVMatch3
