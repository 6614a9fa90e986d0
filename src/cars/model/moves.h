#pragma once

#include <functional>

#include "core/basics/frame_time.h"
#include "engine/routine.h"

namespace ZVMatch3 {

enum class LastStep {
    AtEnd,  // the last one may be the one that reaches the end
    PastEnd // there is one more at the end, and at least one also without a duration
};

// Calls `pose` in each frame with the share of the time that has passed.
inline engine::Routine Move(float duration, LastStep last, std::function<void(float t)> pose) {
    for (float time = 0; time < duration || (last == LastStep::PastEnd && time <= duration);
         co_await engine::NextFrame{}) {
        time += FrameTime();
        pose(Share(time, duration));
    }
}

} // namespace ZVMatch3
