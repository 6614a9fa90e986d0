#pragma once

#include "engine/app.h"

namespace game {

// The seconds of this frame, in the game's time.
inline float FrameTime() { return engine::App::Get().clock.deltaTime; }

// The share of a duration that has passed, from 0 to 1; 0 if it has no length.
inline float Share(float time, float duration) { return duration > 0 ? engine::Clamp01(time / duration) : 0; }

} // namespace game

namespace ZVMatch3 {
using game::FrameTime;
using game::Share;
} // namespace ZVMatch3
