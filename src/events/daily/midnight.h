#pragma once

#include "core/basics/date_time_utility.h"

namespace game {

// Until the next local day begins, when what was today's is gone.
inline float SecondsToMidnight() {
    return float((TimeSpan::FromDays(1) - DateTimeUtility::GetNow().TimeOfDay()).TotalSeconds());
}

} // namespace game
