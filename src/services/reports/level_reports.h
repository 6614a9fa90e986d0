#pragma once

#include "services/reports/app_event_tracker.h"

// What is told of the levels that the player begins and ends, and counted on the way. `began` is when that
// level was started: UTC, in ticks; 0 for now.
namespace game::LevelReports {

using Button = AppEventTracker::Feature_LEVEL_TRACKING::TRACKING_BUTTON;

struct PlayedLevel {
    int number = 0, plays = 0;
};
PlayedLevel CurrentLevel(); // to be noted before a win is credited, which leads on to the next

void Started(Button button, int64_t began = 0);
void Replayed(int64_t began); // the player asks to begin anew
void Won(PlayedLevel level, int movesLeft, int64_t began);
void Lost(Button button, int movesLeft, int64_t began);
bool MoreMovesForAd(const std::string& position); // the ad was watched; true if it is the fifth

} // namespace game::LevelReports
