#pragma once

#include <bitset>
#include <string>
#include <vector>

#include "engine/math.h"

namespace engine {

enum class Key : uint8_t {
    Escape, // also a phone's back key
    Enter,  // also a controller's lowest button: presses the button that was tapped last
    Space,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    // clang-format off
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    // clang-format on
    Count
};

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Canceled };

constexpr float TrembleInches = 0.04f; // so far a finger may move that does nothing but press

struct Touch {
    int id = 0;
    Vec2 position{0}; // pixels from the lower left of the screen, like every position here
    Vec2 delta{0};    // since the last frame
    TouchPhase phase = TouchPhase::Began;
    Vec2 restsAt{0};       // but for its trembling,
    double restsSince = 0; // in unscaled time
};

// What fingers and keys do in this frame, for those who ask instead of being told (see pointer.h). It
// changes between frames only, and shows every press and every release for a frame, however quick they were.
class Input {
public:
    static Input& Get(); // the one of this run

    std::vector<Touch> touches; // the finger that came first, first
    // Off: one finger at a time. Others don't count, but one that only rests on the glass, as a thumb does at
    // the edge of a phone, gives way to the next.
    bool multiTouch = true;
    // Off: the second of two quick taps on a place counts only while what took the first one is still there.
    bool secondTaps = true;

    bool IsDown(Key key) const { return keys.down[Index(key)]; }
    bool WasPressed(Key key) const { return keys.pressed[Index(key)]; } // in this frame
    bool WasReleased(Key key) const { return keys.released[Index(key)]; }

    std::string typed; // the text that was written in this frame

    Vec3 acceleration{0}; // of the device: it lies still

    // A line of text is being edited: a phone shows its keyboard.
    bool wantsText = false;

private:
    friend class InputQueue;
    static size_t Index(Key key) { return size_t(key); }
    struct {
        std::bitset<size_t(Key::Count)> down, pressed, released;
    } keys;
    std::bitset<8> mouseButtons; // those that are down
    Vec2 mousePosition{0};
};

// How the window, the driver and tests feed it. What is injected counts from the next frame's input turn on,
// in this order.
void InjectMouseMove(Vec2 position);
void InjectMouseButton(int button, bool down, Vec2 position); // 0 left, 1 right, 2 middle
void InjectTouch(int id, TouchPhase phase, Vec2 position);
void InjectKey(Key key, bool down);
void InjectText(std::string text);
// Fingers, buttons and keys that are down are let go, and what still waits is forgotten: the app loses the
// player's attention.
void InjectLetGo();

} // namespace engine
