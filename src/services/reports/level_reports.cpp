/*
 * Translates the course of a level into the type, status and button that LogEventLevelStatus
 * expects. Started, Replayed, Won and Lost each fix their own combination and pass through Report,
 * which settles the start time. All but Won read the level from the player data at the moment of
 * the call. MoreMovesForAd stands apart: it reports a watched ad and keeps the count that leads to
 * a milestone.
 */
#include "services/reports/level_reports.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"

namespace game::LevelReports {
namespace {

using Level = AppEventTracker::Feature_LEVEL_TRACKING;

void Report(PlayedLevel level, Level::TRACKING_TYPE type, Level::TRACKING_STATUS status, Button button,
            int moves, int64_t began) {
    // A start time of 0 becomes the present, so the time played comes out at about zero. Any other
    // is converted to local time, to match the clock it is subtracted from.
    AppEventTracker::LogEventLevelStatus(
        level.number, type, status, button, Level::TRACKING_BOOSTER_NAME::NONE, level.plays, moves,
        began ? DateTimeUtility::ToLocal({began}) : DateTimeUtility::GetNow());
}

} // namespace

PlayedLevel CurrentLevel() {
    const auto& levels = PlayerData::Current().match3Data;
    return {levels.level, levels.turnPlay};
}

void Started(Button button, int64_t began) {
    Report(CurrentLevel(), Level::TRACKING_TYPE::_start, Level::TRACKING_STATUS::NONE, button, 0, began);
}

void Replayed(int64_t began) {
    // With the type _start this is tracked as a new start and not as a loss.
    Report(CurrentLevel(), Level::TRACKING_TYPE::_start, Level::TRACKING_STATUS::_replay, Button::_replay, 0,
           began);
}

void Won(PlayedLevel level, int movesLeft, int64_t began) {
    Report(level, Level::TRACKING_TYPE::_end, Level::TRACKING_STATUS::_win, Button::_continue, movesLeft,
           began);
}

void Lost(Button button, int movesLeft, int64_t began) {
    Report(CurrentLevel(), Level::TRACKING_TYPE::_end, Level::TRACKING_STATUS::_lose, button, movesLeft,
           began);
}

bool MoreMovesForAd(const std::string& position) {
    AppEventTracker::LogEventRewardAd(position, true);
    // Counts first and compares after: going from 4 to 5 sends the milestone and returns true,
    // while 6 and later return false again. Testing for equality is what keeps it to one time.
    if (++PlayerData::Current().tempData.extra3MovesRewardCount != 5) return false;
    AppEventTracker::PushEvent5RewardVideos3Move();
    return true;
}

} // namespace game::LevelReports
