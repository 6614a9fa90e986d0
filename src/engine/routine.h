#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

namespace engine {

// A routine pauses and goes on across frames:
//
//     Routine Chip::Blink(int times) {
//         for (int i = 0; i < times; i++) {
//             Show(i % 2);
//             co_await Seconds{0.1};
//         }
//         co_await FadeOut();                 // another routine: goes on in the step in which that one ends
//     }
//
// Start it with Component::Run, and the engine steps it until its object is deactivated or destroyed; or keep
// it in a field and call Step() on it each frame, then it may wait for NextFrame and other routines only.
// Take arguments by value. After a wait test the Refs you go on with.
struct NextFrame {};
struct Seconds {
    double seconds;
};
struct RealSeconds { // not slowed or stopped by the time scale
    double seconds;
};
struct EndOfFrame {}; // after everything was drawn
struct Until {
    std::function<bool()> condition; // asked once a frame
};

class [[nodiscard]] Routine {
public:
    struct promise_type;

    // What a routine in progress waits for.
    enum class Wait { Frame, Time, RealTime, FrameEnd, Condition };

    // One that was started. It outlives the Routine that holds it for as long as a step is inside it.
    struct Body {
        std::coroutine_handle<promise_type> root;
        std::coroutine_handle<> innermost;
        Routine* holder = nullptr;
        bool isStepping = false;
        bool wasReplaced = false; // its field has another one to step
        bool isEngineRun = false; // the engine sees to the timed waits
        Wait wait = Wait::Frame;
        double until = 0;
        long waitsSince = -1; // the frame in which the wait began
        std::function<bool()> condition;

        Body() = default;
        Body(const Body&) = delete;
        ~Body();
        bool Step(); // false when finished; an error inside comes out here
        void Begin(Wait kind, double seconds = 0, std::function<bool()> condition = nullptr);
    };

    Routine() = default;
    Routine(Routine&& o) noexcept { Take(o); }
    Routine& operator=(Routine&& o) noexcept;
    ~Routine() { Drop(); }

    // Runs to the next pause; false when it has ended. From inside its own step the field may be emptied or
    // given another routine: that takes effect when the step has ended.
    bool Step();
    explicit operator bool() const { return handle || body; }

    struct promise_type {
        Body* body = nullptr;
        std::coroutine_handle<> outer;
        std::exception_ptr error;

        // The memory of those that have ended is used again: one that begins another costs no allocation.
        static void* operator new(size_t size);
        static void operator delete(void* frame, size_t size);

        Routine get_return_object() {
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }

        std::suspend_always initial_suspend() noexcept { return {}; }
        struct End {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept;
            void await_resume() noexcept {}
        };
        End final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }

        struct Pause {
            bool await_ready() { return false; }
            void await_suspend(std::coroutine_handle<>) {}
            void await_resume() {}
        };
        Pause await_transform(NextFrame);
        Pause await_transform(Seconds wait);
        Pause await_transform(RealSeconds wait);
        Pause await_transform(EndOfFrame);
        Pause await_transform(Until wait);

        struct Inner {
            std::coroutine_handle<promise_type> inner;
            Body* body;
            explicit Inner(Routine&& routine, Body* body)
                : inner(std::exchange(routine.handle, {})), body(body) {}
            Inner(const Inner&) = delete;

            ~Inner() {
                if (inner) inner.destroy();
            }

            bool await_ready() { return !inner; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<> outer);
            void await_resume();
        };
        Inner await_transform(Routine&& routine) { return Inner(std::move(routine), body); }
        // Anything else that can tell an Until: a tween, a load.
        template <class T>
            requires requires(const T& t) { t.UntilDone(); }
        Pause await_transform(const T& other) {
            return await_transform(other.UntilDone());
        }
    };

    // For the engine: starts it, if that has not happened, and hands over what runs.
    std::shared_ptr<Body> Release();

private:
    explicit Routine(std::coroutine_handle<promise_type> h) : handle(h) {}
    void Take(Routine& o);
    void Drop();
    void Begin();

    std::coroutine_handle<promise_type> handle; // not started yet
    std::shared_ptr<Body> body;
};

// A routine that the engine runs.
class Running {
public:
    Running() = default;
    explicit Running(std::weak_ptr<Routine::Body> b) : body(std::move(b)) {}

    void Stop();
    bool IsRunning() const;

    Until UntilDone() const {
        return {[kept = *this] { return !kept.IsRunning(); }};
    }

private:
    std::weak_ptr<Routine::Body> body;
};

} // namespace engine
