/*
 * Decides whether it is time to ask for a rating and keeps the player's answers in a file.
 * ShouldShow only reads the model; the On... methods and Reset change it and save at once.
 * UpdateData loads it and reloads it when the save files change.
 */
#include "screens/dialogs/rate_caller_settings.h"

#include "core/basics/date_time_utility.h"
#include "core/saving/file_io_changes.h"
#include "core/saving/proto_io.h"
#include "match3/board/levels/match3_stages_db.h"

namespace ZVMatch3 {

auto RateCallerSettings::CheckInterval() const -> const RateIntervalConfig* {
    // The number of times asked is the index of the next interval: after two times it is
    // checkIntervals[2]. A negative count is taken as 0.
    const auto next = size_t(std::max(model.timesRateShown, 0));
    return next < checkIntervals.size() ? &checkIntervals[next] : nullptr;
}

bool RateCallerSettings::ShouldShow(int levelsPassed) const {
    if (model.userRatedApp) return false;
    // The model holds the total at the last asking. Asked at 12 with a minimum of 5, it stays
    // silent until 17.
    if (levelsPassed - model.stagesPassedSinceLastRate < minStagesBetweenRates) return false;
    const RateIntervalConfig* next = CheckInterval();
    return next && next->ShouldShow(levelsPassed);
}

void RateCallerSettings::OnDialogShow() {
    const auto stages = Match3StagesDB::Instance();
    model.timestampWhenAskedForRate = game::DateTimeUtility::GetNow().ticks;
    model.timesRateShown++;
    model.stagesPassedSinceLastRate = stages ? stages->PassedStages() : 0; // in all, in spite of its name
    Save();
}

void RateCallerSettings::OnUserRated() {
    model.userRatedApp = true;
    Save();
}

void RateCallerSettings::OnUserNotLike() {
    model.userDoesNotLikeApp = true;
    Save();
}

void RateCallerSettings::Reset() {
    // Fields not named here return to their defaults, so the rating, the count and the time are
    // forgotten.
    model = {.userDoesNotLikeApp = model.userDoesNotLikeApp};
    Save();
}

void RateCallerSettings::Save() const { game::ProtoIO::SaveToFile(RateFilename, model); }

void RateCallerSettings::ReloadModel() {
    model = game::ProtoIO::LoadFromFile<ProtoModels::AppRateDAO>(RateFilename)
                .value_or(ProtoModels::AppRateDAO{});
}

void RateCallerSettings::UpdateData() {
    ReloadModel();
    game::FileIOChanges::Instance().OnChange([] {
        // Looks the instance up at each change instead of capturing this, which might no longer be
        // valid by then.
        if (RateCallerSettings* settings = Instance()) settings->ReloadModel();
    });
}

} // namespace ZVMatch3
