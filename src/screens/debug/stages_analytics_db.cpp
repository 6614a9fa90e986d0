#include "screens/debug/stages_analytics_db.h"

#include "engine/lists.h"

namespace ZVMatch3 {

StagesAnalyticsDB::StageData* StagesAnalyticsDB::GetStageData(int index) {
    return engine::FindIn(stages, index, &StageData::stageIndex);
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
