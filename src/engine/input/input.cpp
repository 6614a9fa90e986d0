/*
 * Takes in what is injected and turns it into the input state of a frame. The Inject functions
 * only change the InputQueue; its Turn(), run in the app's Input phase, clears what counted for
 * the last frame and applies the waiting events in order. They change Input, for those who ask,
 * and those of the mouse and the fingers also go to Pointers, which tells the objects.
 */
#include "engine/input/input.h"

#include <deque>

#include "engine/app.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/lists.h"

namespace engine {

// What was injected and hasn't had its turn.
class InputQueue {
public:
    static InputQueue& Get() { return App::Get().Own<InputQueue>(); }

    // The phase keeps a pointer to this queue, so it must stay at its address for as long as the
    // app runs its phases.
    InputQueue() {
        App::Get().OnPhase(Phase::Input, [this] { Turn(); });
    }

    enum class Kind : uint8_t { Move, Button, Touch, Key, Text };
    struct Event {
        Kind kind;
        int which = 0; // button, finger or key
        bool isDown = false;
        // Of a button only Canceled counts: LetGo() sets it, and then the event's position isn't
        // used.
        TouchPhase phase = TouchPhase::Began;
        Vec2 position{0};
        std::string text;

        bool IsMove() const {
            return kind == Kind::Move || (kind == Kind::Touch && phase == TouchPhase::Moved);
        }
    };

    void Add(Event event) {
        const Event* last = events.empty() ? nullptr : &events.back();
        // Only neighbours merge, so that places stay in order with presses: moves to 10 and 20, a
        // press and a move to 30 leave the move to 20, the press and the move to 30.
        const bool goesOn = last && last->IsMove() && event.IsMove() && last->kind == event.kind &&
                            last->which == event.which;
        if (goesOn) // only where the pointer was last counts
            events.back() = std::move(event);
        else
            events.push_back(std::move(event));
    }

    void LetGo() {
        events.clear();
        const Input& input = Input::Get();
        // One that ended in this frame is still listed; its event does nothing, since the next
        // Turn() removes the finger first.
        for (const Touch& touch : input.touches)
            Add({.kind = Kind::Touch,
                 .which = touch.id,
                 .phase = TouchPhase::Canceled,
                 .position = touch.position});
        for (size_t i = 0; i < input.mouseButtons.size(); i++)
            if (input.mouseButtons[i])
                Add({.kind = Kind::Button, .which = int(i), .phase = TouchPhase::Canceled});
        for (size_t i = 0; i < input.keys.down.size(); i++)
            if (input.keys.down[i]) Add({.kind = Kind::Key, .which = int(i)});
    }

private:
    void Turn() {
        Input& input = Input::Get();
        input.keys.pressed.reset();
        input.keys.released.reset();
        input.typed.clear();
        // Ended fingers were shown for a frame and go now. The comparison relies on Ended and
        // Canceled being the last phases.
        std::erase_if(input.touches, [](const Touch& t) { return t.phase >= TouchPhase::Ended; });
        for (Touch& touch : input.touches) {
            touch.phase = TouchPhase::Stationary;
            touch.delta = Vec2(0);
        }

        // Each button, key and finger goes down or up once a frame; the rest waits its turn.
        std::vector<std::pair<Kind, int>> changed;
        while (!events.empty()) {
            if (!events.front().IsMove() && events.front().kind != Kind::Text) {
                const std::pair what(events.front().kind, events.front().which);
                // Stops instead of skipping, so that the order holds: if Enter goes down and up
                // within a frame, the up and all that follows it wait for the next one.
                if (Contains(changed, what)) break;
                changed.push_back(what);
            }
            // Out of the queue before it is applied: a listener may inject more or call
            // InjectLetGo(), which changes the deque.
            const Event event = std::move(events.front());
            events.pop_front();
            Apply(input, event);
        }
    }

    static void ApplyKey(Input& input, size_t key, bool isDown) {
        auto& keys = input.keys;
        // A release without a press shows nothing. A repeated down of a held key does pass, and
        // counts as pressed again.
        if (key >= keys.down.size() || (!isDown && !keys.down[key])) return;
        keys.down[key] = isDown;
        (isDown ? keys.pressed : keys.released)[key] = true;
        if (isDown && key == Input::Index(Key::Enter) && !input.wantsText) Pointers::Get().TapAgain();
    }

    void Apply(Input& input, const Event& event) {
        Pointers& pointers = Pointers::Get();
        switch (event.kind) {
        case Kind::Move:
            input.mousePosition = event.position;
            pointers.Move(0, event.position);
            break;
        case Kind::Button: {
            const bool isCanceled = event.phase == TouchPhase::Canceled;
            if (!isCanceled) input.mousePosition = event.position;
            if (size_t button = event.which; button < input.mouseButtons.size())
                input.mouseButtons[button] = event.isDown;
            if (event.isDown)
                pointers.Press(0, event.which, event.position);
            else
                pointers.Release(0, event.which, input.mousePosition, isCanceled);
            break;
        }
        case Kind::Touch: ApplyTouch(input, event); break;
        case Kind::Key: ApplyKey(input, event.which, event.isDown); break;
        case Kind::Text: input.typed += event.text; break;
        }
    }

    // Lets go a finger that only rests, for the next. False if one is down that does something.
    bool MakeWay(Input& input) {
        constexpr double rest = 0.3;
        for (const Touch& touch : input.touches) {
            if (touch.phase >= TouchPhase::Ended) continue;
            if (App::Get().clock.unscaledTime - touch.restsSince < rest) return false;
            // This marks the finger but leaves it listed until the next turn, so the vector
            // doesn't shrink under the loop.
            ApplyTouch(input, {.kind = Kind::Touch,
                               .which = touch.id,
                               .phase = TouchPhase::Canceled,
                               .position = touch.position});
        }
        return true;
    }

    void ApplyTouch(Input& input, const Event& event) {
        Pointers& pointers = Pointers::Get();
        const double now = App::Get().clock.unscaledTime;
        Touch* touch = FindIn(input.touches, event.which, &Touch::id);
        if (event.phase == TouchPhase::Began) {
            // A finger refused here isn't listed, so its moves and its end are ignored too.
            if (touch || (!input.multiTouch && !MakeWay(input))) return;
            input.touches.push_back({.id = event.which,
                                     .position = event.position,
                                     .restsAt = event.position,
                                     .restsSince = now});
            pointers.Press(event.which, 0, event.position);
            return;
        }
        if (!touch) return;
        // Added up, as a frame may bring several moves of one finger: from 10 to 14 to 20 gives
        // 10.
        touch->delta += event.position - touch->position;
        touch->position = event.position;
        // Measured from where it rests and not from its last position, so that slow creeping adds
        // up. At 400 dots per inch it may stray 16 pixels.
        if (glm::distance(event.position, touch->restsAt) > TrembleInches * Screen::Get().dotsPerInch) {
            touch->restsAt = event.position;
            touch->restsSince = now;
        }
        if (event.phase == TouchPhase::Moved) {
            // A finger that came in this frame stays Began, or those who ask would miss its
            // coming.
            if (touch->phase != TouchPhase::Began) touch->phase = TouchPhase::Moved;
            pointers.Move(event.which, event.position);
        } else if (event.phase >= TouchPhase::Ended) {
            touch->phase = event.phase;
            pointers.Release(event.which, 0, event.position, event.phase == TouchPhase::Canceled);
            // Only after Release(), which needs what the press left in the pointer to tell anyone
            // of the end.
            pointers.Forget(event.which);
        }
    }

    std::deque<Event> events;
};

Input& Input::Get() { return App::Get().Own<Input>(); }

using Kind = InputQueue::Kind;

void InjectMouseMove(Vec2 position) { InputQueue::Get().Add({.kind = Kind::Move, .position = position}); }

void InjectMouseButton(int button, bool down, Vec2 position) {
    InputQueue::Get().Add({.kind = Kind::Button, .which = button, .isDown = down, .position = position});
}

void InjectTouch(int id, TouchPhase phase, Vec2 position) {
    InputQueue::Get().Add({.kind = Kind::Touch, .which = id, .phase = phase, .position = position});
}

void InjectKey(Key key, bool down) {
    InputQueue::Get().Add({.kind = Kind::Key, .which = int(key), .isDown = down});
}

void InjectText(std::string text) { InputQueue::Get().Add({.kind = Kind::Text, .text = std::move(text)}); }

void InjectLetGo() { InputQueue::Get().LetGo(); }

} // namespace engine
