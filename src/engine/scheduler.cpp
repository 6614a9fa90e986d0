/*
 * Runs routines on behalf of components, with one entry for each. Start takes the first step at
 * once; afterwards Step advances those whose wait is over, and StepFrameEnd those that wait for
 * the frame's end. Stopping only empties an entry, and Sweep removes the empty ones once a pass is
 * through, so indexes stay valid during it.
 */
#include "engine/scheduler.h"

#include "engine/app.h"
#include "engine/component.h"
#include "engine/scene_object.h"

namespace engine {
namespace {

// Without it the same wait lasts 30 frames now and 31 later.
constexpr double Slack = 1e-4;

bool IsOver(const Routine::Body& body, const Clock& clock) {
    // A wait begun in this frame can't end in it, even one for zero seconds.
    if (body.waitsSince >= clock.frame) return false;
    switch (body.wait) {
    case Routine::Wait::Frame: return true;
    case Routine::Wait::Time: return clock.time + Slack >= body.until;
    case Routine::Wait::RealTime: return clock.unscaledTime + Slack >= body.until;
    case Routine::Wait::FrameEnd: return false;
    case Routine::Wait::Condition: return body.condition();
    }
    return true;
}

} // namespace

Running Scheduler::Start(Component& owner, Routine routine) {
    if (!routine || !owner.object->IsActive() || owner.object->IsDying() || !owner.object->IsAwake())
        return {};
    const auto body = routine.Release();
    body->isEngineRun = true;
    body->waitsSince = App::Get().clock.frame;
    entries.push_back({body, &owner});
    // Taken before the first step, which may already finish the routine and empty its entry.
    Running running{body};
    Advance(entries.size() - 1);
    return running;
}

void Scheduler::Advance(size_t index) {
    const auto body = entries[index].body;
    bool more = false;
    Guard("a routine", [&] { more = body->Step(); });
    // Entries only move when no step is inside one, so the index still holds.
    if (!more && entries[index].body == body) entries[index].body.reset();
}

void Scheduler::Stop(const Routine::Body& body) {
    for (Entry& entry : entries)
        if (entry.body.get() == &body) return entry.body.reset();
}

void Scheduler::StopAll(const Component& owner) {
    for (size_t i = 0; i < entries.size(); i++)
        if (entries[i].body && entries[i].owner.Get() == &owner) entries[i].body.reset();
}

void Scheduler::Step() {
    const Clock& clock = App::Get().clock;
    // The count is fixed first, since a routine started during the pass has had its first step in
    // Start. Such a start may also reallocate the vector, hence the indexes.
    for (size_t i = 0, count = entries.size(); i < count; i++) {
        const auto body = entries[i].body;
        if (!body) continue;
        Component* owner = entries[i].owner.Get();
        if (!owner || owner->object->IsDying()) continue;
        bool isOver = false;
        const bool isFine = Guard("a routine's condition", [&] { isOver = IsOver(*body, clock); });
        if (entries[i].body != body) continue; // the condition has stopped it
        if (isOver) Advance(i);
        // A condition that fails could fail again each frame, so its routine ends here.
        if (!isFine) entries[i].body.reset();
    }
    Sweep();
}

void Scheduler::StepFrameEnd() {
    // Collected before any step, so a routine that is started during these steps and waits for the
    // frame's end has to wait for the next one.
    std::vector<size_t> waiting;
    for (size_t i = 0; i < entries.size(); i++)
        if (entries[i].body && entries[i].body->wait == Routine::Wait::FrameEnd) waiting.push_back(i);
    for (size_t i : waiting)
        if (entries[i].body && entries[i].owner && !entries[i].owner->object->IsDying()) Advance(i);
    Sweep();
}

void Scheduler::Sweep() {
    std::erase_if(entries, [](const Entry& entry) { return !entry.body; });
}

} // namespace engine
