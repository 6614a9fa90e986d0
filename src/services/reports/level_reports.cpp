#include "services/reports/level_reports.h"

#include "core/player/player_data.h"

namespace game::LevelReports {
namespace {

using Level = AppEventTracker::Feature_LEVEL_TRACKING;

void Report(Level::TRACKING_TYPE type, Level::TRACKING_STATUS status, Button button, int moves,
            DateTime startTime) {
    const auto& levels = PlayerData::Current().match3Data;
    AppEventTracker::LogEventLevelStatus(levels.level, type, status, button,
                                         Level::TRACKING_BOOSTER_NAME::NONE, levels.turnPlay, moves,
                                         startTime);
}

} // namespace

void Started(Button button, DateTime startTime) {
    Report(Level::TRACKING_TYPE::_start, Level::TRACKING_STATUS::NONE, button, 0, startTime);
}

void Replayed(DateTime startTime) {
    Report(Level::TRACKING_TYPE::_start, Level::TRACKING_STATUS::_replay, Button::_replay, 0, startTime);
}

void Won(int movesLeft, DateTime startTime) {
    Report(Level::TRACKING_TYPE::_end, Level::TRACKING_STATUS::_win, Button::_continue, movesLeft, startTime);
}

void Lost(Button button, int movesLeft, DateTime startTime) {
    Report(Level::TRACKING_TYPE::_end, Level::TRACKING_STATUS::_lose, button, movesLeft, startTime);
}

void MoreMovesForAd(const std::string& position) {
    AppEventTracker::LogEventRewardAd(position, true);
    if (++PlayerData::Current().tempData.extra3MovesRewardCount == 5)
        AppEventTracker::PushEvent5RewardVideos3Move();
}

} // namespace game::LevelReports
