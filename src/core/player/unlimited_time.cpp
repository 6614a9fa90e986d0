/*
 * Works out what is left from the start and the length at each call, so no countdown has to be
 * kept. Asking can also write: it corrects a start that lies in the future and marks a span that
 * has run out.
 */
#include "core/player/unlimited_time.h"

#include "core/basics/date_time_utility.h"
#include "core/basics/saturate.h"

namespace game {

int UnlimitedTime::GetInfinityRemainingTime() {
    if (infinityTime <= 0) return 0;
    const DateTime now = DateTimeUtility::GetUtcNow();
    DateTime since = DateTimeUtility::Get(lastTimeInfinityAdded);
    if (since > now) { // the clock was set back
        since = now;
        lastTimeInfinityAdded = now.Text();
    }
    const int64_t left = infinityTime - (now - since).WholeSeconds();
    if (left >= 0) return int(left);
    infinityTime = -1;
    return 0;
}

void UnlimitedTime::AddInfinity(int seconds) {
    if (GetInfinityRemainingTime() > 0) {
        // The start stays: 300 s into a span of 900, adding 300 makes it 1200, of which 900 are
        // left.
        infinityTime = AddSaturated(infinityTime, seconds);
        return;
    }
    infinityTime = seconds;
    lastTimeInfinityAdded = DateTimeUtility::GetUtcNow().Text();
}

} // namespace game
