/*
 * Runs coroutines step by step, nested ones as a single chain. A Routine holds a bare handle until
 * Begin moves it into a shared Body; Step then resumes the innermost coroutine, which runs until
 * it awaits something or ends. A wait is recorded in the Body, an awaited routine becomes the
 * innermost, and at its end the outer one goes on. The Body is shared so that a step can outlast
 * the field that held it.
 */
#include "engine/routine.h"

#include <array>
#include <new>
#include <stdexcept>

#include "engine/app.h"
#include "engine/scheduler.h"

namespace engine {

Routine::Body::~Body() {
    if (root) root.destroy();
}

bool Routine::Body::Step() {
    // Resuming a coroutine that isn't suspended is undefined behaviour.
    if (isStepping) throw std::logic_error("A routine was stepped from inside its own step");
    isStepping = true;
    innermost.resume();
    isStepping = false;
    if (!root.done()) return true;
    if (auto error = root.promise().error) std::rethrow_exception(error);
    return false;
}

void Routine::Body::Begin(Wait kind, double seconds, std::function<bool()> until_) {
    // An owner's Step resumes without looking at the wait, so a longer one would end too early.
    if (kind != Wait::Frame && !isEngineRun)
        throw std::logic_error("A routine stepped by its owner can only wait for the next frame");
    wait = kind;
    condition = std::move(until_);
    if (!isEngineRun) return;
    const Clock& clock = App::Get().clock;
    waitsSince = clock.frame;
    until = (kind == Wait::RealTime ? clock.unscaledTime : clock.time) + seconds;
}

Routine& Routine::operator=(Routine&& o) noexcept {
    if (this == &o) return *this;
    Routine old; // its end may look at this field: by then it holds the new one
    old.Take(*this);
    Take(o);
    // Tells a Step still running in the old body that the field has something new to step.
    if (old.body) old.body->wasReplaced = bool(*this);
    return *this;
}

void Routine::Take(Routine& o) {
    handle = std::exchange(o.handle, {});
    body = std::move(o.body);
    o.body.reset();
    if (body) body->holder = this;
}

void Routine::Drop() {
    // A step in progress may keep the body alive; without a holder it won't drop what the field
    // holds next.
    if (body) body->holder = nullptr;
    body.reset();
    if (auto unstarted = std::exchange(handle, {})) unstarted.destroy();
}

void Routine::Begin() {
    if (!handle) return;
    body = std::make_shared<Body>();
    body->holder = this;
    // The handle moves, so that only the body destroys the frame.
    body->root = std::exchange(handle, {});
    body->innermost = body->root;
    body->root.promise().body = body.get();
}

bool Routine::Step() {
    Begin();
    if (!body) return false;
    // From here on this field may be replaced, or gone with its owner: only what runs knows.
    const std::shared_ptr<Body> running = body;
    struct Ended {
        Body& running;
        bool more = false;

        // Runs after an exception too: more is still false then, and the failed routine is
        // dropped.
        ~Ended() {
            if (!more && running.holder) running.holder->Drop();
        }
    } ended{*running};
    ended.more = running->Step();
    // True if the step put another routine in the field; false if the routine ended or lost its
    // holder on the way.
    return running->wasReplaced || (ended.more && running->holder);
}

std::shared_ptr<Routine::Body> Routine::Release() {
    // Even an unstarted routine gets its body here, so the caller receives null only for an empty
    // one.
    Begin();
    if (body) body->holder = nullptr;
    return std::move(body);
}

// ---- memory

namespace {

#if __has_feature(address_sanitizer)
constexpr bool IsMemoryReused = false; // it watches for the use of what has ended
#else
constexpr bool IsMemoryReused = true;
#endif

// Free frames by size, in steps of so many bytes. Each begins with a pointer to the next.
constexpr size_t SizeStep = 64;
thread_local std::array<void*, 32> freeFrames{};

// Rounds up: 100 bytes are class 2, a block of 128. The last class with a list is 31, up to 1984
// bytes.
size_t SizeClass(size_t size) { return (size + SizeStep - 1) / SizeStep; }

} // namespace

void* Routine::promise_type::operator new(size_t size) {
    // A new block has the full size of its class, so that any later frame of that class fits in
    // it.
    const size_t sizeClass = SizeClass(size);
    if (!IsMemoryReused || sizeClass >= freeFrames.size() || !freeFrames[sizeClass])
        return ::operator new(sizeClass * SizeStep);
    void* frame = freeFrames[sizeClass];
    freeFrames[sizeClass] = *static_cast<void**>(frame);
    return frame;
}

void Routine::promise_type::operator delete(void* frame, size_t size) {
    // Has to come to the same class as in operator new, or a block would land in a list for larger
    // frames.
    const size_t sizeClass = SizeClass(size);
    if (!IsMemoryReused || sizeClass >= freeFrames.size()) {
        ::operator delete(frame);
        return;
    }
    *static_cast<void**>(frame) = freeFrames[sizeClass];
    freeFrames[sizeClass] = frame;
}

// ---- waits

std::coroutine_handle<>
Routine::promise_type::End::await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
    promise_type& promise = ended.promise();
    // The root has nobody waiting for it: control returns to Body::Step, which finds it done.
    if (!promise.outer) return std::noop_coroutine();
    // Set before the outer one resumes, as that may await another routine at once. It goes on
    // within the same step.
    promise.body->innermost = promise.outer;
    return promise.outer;
}

using Pause = Routine::promise_type::Pause;

Pause Routine::promise_type::await_transform(NextFrame) {
    body->Begin(Wait::Frame);
    return {};
}

Pause Routine::promise_type::await_transform(Seconds wait) {
    body->Begin(Wait::Time, wait.seconds);
    return {};
}

Pause Routine::promise_type::await_transform(RealSeconds wait) {
    body->Begin(Wait::RealTime, wait.seconds);
    return {};
}

Pause Routine::promise_type::await_transform(EndOfFrame) {
    body->Begin(Wait::FrameEnd);
    return {};
}

Pause Routine::promise_type::await_transform(Until wait) {
    body->Begin(Wait::Condition, 0, std::move(wait.condition));
    return {};
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(std::coroutine_handle<> outer) {
    // The inner routine shares the body, so its waits hold up the whole chain. It starts at once,
    // without waiting for a frame.
    inner.promise().body = body;
    inner.promise().outer = outer;
    body->innermost = inner;
    return inner;
}

void Routine::promise_type::Inner::await_resume() {
    // The error comes out at the outer routine's co_await, where it can be caught.
    if (inner && inner.promise().error) std::rethrow_exception(inner.promise().error);
}

void Running::Stop() {
    // The lock keeps the body alive during Stop; if it has already gone, nothing happens.
    if (auto kept = body.lock()) App::Get().scheduler.Stop(*kept);
}

bool Running::IsRunning() const { return !body.expired(); }

} // namespace engine
