#pragma once

#include <algorithm>

#include "core/basics/date_time_utility.h"
#include "engine/app.h"

// The time that passes for the player, whatever the game's own pace. No frames come while the app is paused,
// so none of it counts that time.
namespace ZVMatch3::RealTime {

inline double time() { return engine::App::Get().clock.unscaledTime; }
inline float deltaTime() { return engine::App::Get().clock.unscaledDeltaTime; }
inline game::DateTime frameDateTime() { return game::DateTimeUtility::GetUtcNow(); }

} // namespace ZVMatch3::RealTime

// The same for who divides by a frame's time: it is never 0, nor that of a frame that hung.
namespace game::RealTime {

using ZVMatch3::RealTime::time;

inline float deltaTime() {
    return std::clamp(ZVMatch3::RealTime::deltaTime(), 1e-5f, engine::App::Get().clock.maximumDeltaTime);
}

} // namespace game::RealTime
