#pragma once

#include "core/basics/date_time_utility.h"
#include "engine/app.h"

// The time that passes for the player, whatever the game's own pace. No frames come while the app is paused,
// so none of it counts that time.
namespace ZVMatch3::RealTime {

inline double time() { return engine::App::Get().clock.unscaledTime; }
inline float deltaTime() { return engine::App::Get().clock.unscaledDeltaTime; }
inline game::DateTime frameDateTime() { return game::DateTimeUtility::GetUtcNow(); }

} // namespace ZVMatch3::RealTime
