#pragma once

#include <memory>
#include <vector>

#include "engine/ref.h"
#include "engine/routine.h"

namespace engine {

class Component;

// Steps the routines that components run.
class Scheduler {
public:
    Running Start(Component& owner, Routine routine);
    void Stop(const Routine::Body& body);
    void StopAll(const Component& owner);

    // The routines' turn in a frame, and that of those that wait for its end.
    void Step();
    void StepFrameEnd();

private:
    // Emptied, not erased, while the list is walked. Whoever is stopped inside its own step ends with it,
    // since the step keeps it.
    struct Entry {
        std::shared_ptr<Routine::Body> body;
        Ref<Component> owner;
    };

    void Advance(size_t index);
    void Sweep();

    std::vector<Entry> entries;
};

} // namespace engine
