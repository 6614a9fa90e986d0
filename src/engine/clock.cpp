/*
 * Advances the game's times once a frame and derives the wall clock from the device or from a time
 * that was set. A set wall clock moves only with unscaledTime, so it stands still within a frame.
 */
#include "engine/clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

namespace engine {

void Clock::Advance(double seconds) {
    frame++;
    unscaledDeltaTime = fixedDeltaTime ? *fixedDeltaTime : float(seconds);
    // Capped before scaling: with the default cap, 0.5 seconds at timeScale 2 give 0.2, while
    // unscaledTime still grows by 0.5.
    deltaTime = std::min(unscaledDeltaTime, maximumDeltaTime) * timeScale;
    unscaledTime += unscaledDeltaTime;
    time += deltaTime;
}

int64_t Clock::UtcTicks() const {
    if (setUtc) return *setUtc + std::llround(unscaledTime * TicksPerSecond);
    using namespace std::chrono;
    return TicksOf1970 + duration_cast<duration<int64_t, std::ratio<1, TicksPerSecond>>>(
                             system_clock::now().time_since_epoch())
                             .count();
}

int64_t Clock::LocalTicks() const {
    const int64_t utc = UtcTicks();
    if (localOffset) return utc + *localOffset;
    if (setUtc) return utc;
    const std::time_t seconds = (utc - TicksOf1970) / TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return utc + local.tm_gmtoff * TicksPerSecond;
}

void Clock::SetUtc(int64_t ticks) { setUtc = ticks - std::llround(unscaledTime * TicksPerSecond); }

} // namespace engine
