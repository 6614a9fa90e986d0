#pragma once

#include <cmath>
#include <memory>

#include "engine/app.h"
#include "engine/routine.h"

namespace game {

// The seconds of this frame, in the game's time.
inline float FrameTime() { return engine::App::Get().clock.deltaTime; }

// The share of a duration that has passed, from 0 to 1; 0 if it has no length.
inline float Share(float time, float duration) { return duration > 0 ? engine::Clamp01(time / duration) : 0; }

// The place on a way that is gone there and back again and again, each time in `oneWay` seconds: from 0 to
// `oneWay`, and to 0.
inline float ThereAndBack(float time, float oneWay) {
    return oneWay > 0 ? oneWay - std::abs(std::fmod(time, 2 * oneWay) - oneWay) : 0;
}

// For all routines, also those that their owner steps. Only board actions go by a time of their own.
//     co_await Wait(0.5f);
//     co_await During(0.3f, [&](float share) { star.SetLocalScale(Vec3(share)); });
inline engine::Routine Wait(float seconds) {
    for (float time = 0; time < seconds; time += FrameTime()) co_await engine::NextFrame{};
}

// Calls `pose` in each frame with the share of the duration that has passed; the last time with 1. What
// begins late goes on from `time`; from -FrameTime() on, the first share is 0.
template <class Pose>
engine::Routine During(float duration, float time, Pose pose) {
    for (; time <= duration; co_await engine::NextFrame{}) {
        time += FrameTime();
        pose(duration > 0 ? engine::Clamp01(time / duration) : 1);
    }
}

template <class Pose>
engine::Routine During(float duration, Pose pose) {
    return During(duration, 0, std::move(pose));
}

// Hands `begin` a call, and ends when somebody has made it.
//     co_await UntilCalled([&](auto done) { panel->Show(done); });
template <class Begin>
engine::Routine UntilCalled(Begin begin) {
    const auto isCalled = std::make_shared<bool>(false);
    begin([isCalled] { *isCalled = true; });
    while (!*isCalled) co_await engine::NextFrame{};
}

} // namespace game

namespace ZVMatch3 {
using game::During;
using game::FrameTime;
using game::Share;
using game::ThereAndBack;
using game::UntilCalled;
using game::Wait;
} // namespace ZVMatch3
