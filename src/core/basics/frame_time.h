#pragma once

#include "engine/app.h"

namespace game {

// The seconds of this frame, in the game's time.
inline float FrameTime() { return engine::App::Get().clock.deltaTime; }

} // namespace game

namespace ZVMatch3 {
using game::FrameTime;
}
