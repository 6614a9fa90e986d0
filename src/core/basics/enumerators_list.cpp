/*
 * Steps a list of routines side by side, each after its own delay and start call. Finished entries
 * stay in the list until Clear.
 */
#include "core/basics/enumerators_list.h"

#include "core/basics/frame_time.h"

namespace game {

EnumeratorsList& EnumeratorsList::Add(engine::Routine routine, float delay, std::function<void()> onStart) {
    if (routine || onStart)
        list.push_back(std::make_shared<Entry>(Entry{std::move(routine), delay, std::move(onStart)}));
    return *this;
}

EnumeratorsList& EnumeratorsList::Clear() {
    list.clear();
    return *this;
}

bool EnumeratorsList::Update() {
    bool isRunning = false;
    for (size_t i = 0; i < list.size(); i++) {
        const auto entry = list[i]; // a step may change the list
        if (entry->delay > 0) {
            // Even when this uses up the delay, the start waits for the next Update.
            entry->delay -= FrameTime();
            isRunning = true;
            continue;
        }
        // Emptied before the call, so each start is called once.
        if (auto start = std::exchange(entry->onStart, {})) start();
        if (entry->routine.Step()) isRunning = true;
    }
    return isRunning;
}

} // namespace game
