#pragma once

#include "core/basics/date_time_utility.h"

// When the packs are on sale, and for how many seconds more.
namespace game {

// Once for each player, from level 10 on. Its day begins anew when it has run out.
namespace StarterPackUtility {
constexpr int match3LevelToShow = 10;
constexpr int expiredDuration = 86400;
bool Available();
int GetRemainingTimeInSeconds(); // begins a day if none is running
void SaveExpireTime();
void ResetExpireTime();
} // namespace StarterPackUtility

// From Friday to Sunday, once a week, in UTC.
namespace WeeklyPackUtility {
constexpr int match3LevelToShow = 15;
bool Available();
int GetWeekOfYear(DateTime utc = DateTimeUtility::GetUtcNow()); // begins on Monday; the first has 1 January
int WeekOfOffer(DateTime paid);                                 // its pop-up can be open beyond the end
float GetRemainingTimeInSeconds();
} // namespace WeeklyPackUtility

// From the 20th on, once a month, in UTC.
namespace MonthlyPackUtility {
constexpr int match3LevelToShow = 20;
bool Available();
int GetMonthOfYear(DateTime utc = DateTimeUtility::GetUtcNow());
int MonthOfOffer(DateTime paid); // likewise
float GetRemainingTimeInSeconds();
} // namespace MonthlyPackUtility

// From 21 October to 5 November, once a year, by the device's own time.
namespace HalloweenPackUtility {
constexpr int match3LevelToShow = 10;
bool Available();
int GetYearOfYear();
float GetRemainingTimeInSeconds();
} // namespace HalloweenPackUtility

// From 20 November to 15 January, once a season, by the device's own time.
namespace ChristmasPackUtility {
constexpr int match3LevelToShow = 3;
bool Available();
int GetYearOfYear(); // the season's: January and February belong to the year before
float GetRemainingTimeInSeconds();
} // namespace ChristmasPackUtility

} // namespace game
