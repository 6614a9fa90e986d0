#pragma once

#include "core/basics/date_time_utility.h"

namespace game {

// From that time on until the next day begins.
inline float SecondsLeftOfDay(DateTime now) {
    return float((TimeSpan::FromDays(1) - now.TimeOfDay()).TotalSeconds());
}

// Until the next local day begins, when what was today's is gone.
inline float SecondsToMidnight() { return SecondsLeftOfDay(DateTimeUtility::GetNow()); }

} // namespace game
