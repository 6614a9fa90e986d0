#pragma once

#include "classic/levels/board_position.h"
#include "classic/pieces/chip.h"
#include "classic/play/scene_main.h"
#include "engine/draw/camera.h"

namespace classic {

class Slot;

// Turns the player's finger into taps and swipes. A piece that was tapped stays chosen for a second: a tap on
// its neighbour then swaps them.
class ControlAssistant : public SceneMain<ControlAssistant> {
public:
    static constexpr float swapMinimumMagnitude = 30; // pixels; less is a tap
    static bool& EnableDiagonicSwap();                // four more directions

    engine::Ref<engine::Camera> controlCamera;
    KeptChip pressedChip;

    void CheckSwap(engine::Vec2 move); // since the finger came down
    void ReleasePressedChip() { pressedChip = {}; }
    engine::Ref<Slot> GetSlotFromTouch() const; // the cell under the finger, if one is down
    engine::Ref<Slot> SlotAt(engine::Vec2 screenPosition) const;

    void Update() override;

protected:
    struct Finger { // the first one, or else the mouse
        engine::Vec2 position{0};
        bool isDown = false, hasCome = false;
    };
    virtual void Handle(const Finger& finger); // in each frame of play
    void Press(engine::Ref<Chip> chip, engine::Vec2 at);
    void CheckCantSwap(engine::Ref<Slot> under); // shakes the piece where it can't go, once a touch
    engine::Vec2 pressPoint{0};

private:
    static constexpr float waitingLimitTime = 1;
    static Finger TheFinger();
    float waitingTimeAfterFirstTap = 0;
    bool hasShaken = false;

    bool MaySwap() const;
    bool IsNeighbour(const Slot& cell) const; // of the chosen piece
    void Swipe(Side side);
    void Roll(Chip& candy, Side side);
};

} // namespace classic
