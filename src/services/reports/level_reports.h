#pragma once

#include "services/reports/app_event_tracker.h"

// What is told of the levels that the player begins and ends, and counted on the way.
namespace game::LevelReports {

using Button = AppEventTracker::Feature_LEVEL_TRACKING::TRACKING_BUTTON;

void Started(Button button, DateTime startTime);
void Replayed(DateTime startTime); // the player asks to begin anew
void Won(int movesLeft, DateTime startTime);
void Lost(Button button, int movesLeft, DateTime startTime);
void MoreMovesForAd(const std::string& position); // the ad was watched

} // namespace game::LevelReports
