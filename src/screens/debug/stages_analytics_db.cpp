/*
 * Looks up the record of a stage by its index, and adds a blank one where none is known.
 */
#include "screens/debug/stages_analytics_db.h"

#include "engine/lists.h"

namespace ZVMatch3 {

StagesAnalyticsDB::StageData* StagesAnalyticsDB::GetStageData(int index) {
    return engine::FindIn(stages, index, &StageData::stageIndex);
}

StagesAnalyticsDB::StageData& StagesAnalyticsDB::GetOrCreateStageData(int index) {
    StageData* known = GetStageData(index);
    // Adding may move the vector's storage, so pointers and references handed out earlier may no
    // longer hold.
    return known ? *known : stages.emplace_back(StageData{.stageIndex = index});
}

} // namespace ZVMatch3
