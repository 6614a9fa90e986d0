#pragma once

#include <cmath>

#include "core/basics/date_time.h"

// The one place that tells the time, and how countdowns look.
namespace game::DateTimeUtility {

DateTime GetNow(); // local
DateTime GetUtcNow();
DateTime ToLocal(DateTime utc);

// Reads a stored time, also in the forms that devices of other countries wrote. What can't be read is the
// start of the year 1.
DateTime Get(std::string_view text);

// 0 once it has come, or without one. Also if it is further away than it can be: the clock was set back.
float SecondsUntil(std::string_view stored, DateTime now = GetNow(), float longest = INFINITY);

std::string ToMinuteSecond(int seconds);     // 65: "01:05", 6000: "100:00"
std::string ToHourMinuteSecond(int seconds); // 3725: "01:02:05"
std::string ToDayHour(float seconds);        // 129600: "1d:12h", 18000: "00d:05h"

DateTime LastOfWeek(DateTime time); // midnight of the Monday before it, or of that day
// From and to of today, out of "9:30-17:00".
std::pair<DateTime, DateTime> ToDateTime(std::string_view text);

} // namespace game::DateTimeUtility
