#pragma once

#include <cstdint>
#include <optional>

namespace engine {

// The times of a frame, and the wall clock. Everything can be set from outside; with a fixed frame time and a
// set wall clock a run is repeatable.
struct Clock {
    double time = 0;             // since the start, at the game's pace
    double unscaledTime = 0;     // since the start
    float deltaTime = 0;         // of this frame, at the game's pace
    float unscaledDeltaTime = 0; // of this frame
    long frame = 0;
    float timeScale = 1;
    float maximumDeltaTime = 0.1f;       // a frame that took longer counts as this long
    int targetFrameRate = 60;            // the app draws no more frames than this in a second
    std::optional<float> fixedDeltaTime; // every frame takes this long, whatever the device says

    // Begins a frame that came so many seconds after the last one.
    void Advance(double seconds);

    // Ticks of 100 nanoseconds since the start of the year 1.
    int64_t UtcTicks() const;
    int64_t LocalTicks() const;
    // From now on the wall clock shows this time and goes on with unscaledTime.
    void SetUtc(int64_t ticks);
    void SetLocalOffset(int64_t ticks) { localOffset = ticks; }

private:
    std::optional<int64_t> setUtc; // as it was when unscaledTime was 0
    std::optional<int64_t> localOffset;
};

constexpr int64_t TicksPerSecond = 10'000'000;
constexpr int64_t TicksOf1970 = 621'355'968'000'000'000;

} // namespace engine
