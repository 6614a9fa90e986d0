#pragma once

#include <functional>
#include <vector>

#include "engine/callback.h"
#include "engine/input/pointer.h"

namespace game {

// Stands on a picture that takes touches, and keeps what the fingers on it do, for those who ask each frame.
class InputHandler : public engine::Component, public engine::Pressable, public engine::Draggable {
public:
    engine::Event<engine::Vec2> onClick; // where on the screen

    // What counts as a click: released within so many pixels, and either so soon or in so few frames.
    int minDistance = 6;
    float minTime = 0.3f;
    int minFrames = 3;

    struct PointerData {
        int pointerId = 0;
        engine::Vec2 position{0}; // the last one that is known, on the screen
        bool isDown = false;
        long downFrame = 0;
        engine::Vec2 startPosition{0};
        double downTime = 0;     // unscaled
        bool isCanceled = false; // it didn't leave by itself: nothing is meant by that
    };
    std::vector<PointerData> inputPointers; // all that were ever seen, the first one first

    bool IsAnyDown() const { return FirstDownPointer() != nullptr; }
    bool IsDown(int pointerId) const;
    bool IsCanceled(int pointerId) const;
    engine::Vec2 Position(int pointerId) const; // (0, 0) for one that was never seen
    // None if there is none. Valid until the next touch.
    const PointerData* FirstDownPointer() const;
    const PointerData* GetPointerData(int pointerId) const;
    // The first finger that came down where it counts, if it has just done so. Those that hold the phone
    // elsewhere don't play.
    const PointerData* NewPress(const std::function<bool(engine::Vec2 screenPoint)>& counts) const;
    void Clear(); // as if the system had taken all of them away

    void Pressed(const engine::Pointer& pointer) override;
    void Released(const engine::Pointer& pointer) override;
    void DragBegan(const engine::Pointer& pointer) override;
    void Dragged(const engine::Pointer& pointer) override;
    void DragEnded(const engine::Pointer& pointer) override;
    void Disabled() override;

private:
    PointerData& DataOf(int pointerId); // made for one that was never seen
};

} // namespace game

namespace ZVMatch3 {
using game::InputHandler;
}
