#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/routine.h"

namespace game {

// Routines that go on side by side, for an owner that steps them all once a frame:
//
//     animations.Clear().Add(MoveIn()).Add(Shine(), 0.5f);
//     while (animations.Update()) co_await NextFrame{};
class EnumeratorsList {
public:
    // Its start is told after the delay, in the game's time; one of the two may be missing.
    EnumeratorsList& Add(engine::Routine routine, float delay = 0, std::function<void()> onStart = {});
    EnumeratorsList& Clear();

    // One step of each; whether any has more to come.
    bool Update();

private:
    struct Entry {
        engine::Routine routine;
        float delay;
        std::function<void()> onStart;
    };
    std::vector<std::shared_ptr<Entry>> list;
};

} // namespace game

namespace ZVMatch3 {
using game::EnumeratorsList;
}
