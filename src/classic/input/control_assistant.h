#pragma once

#include "classic/levels/board_position.h"
#include "classic/pieces/chip.h"
#include "classic/play/scene_main.h"
#include "core/scenes/input_handler.h"
#include "engine/draw/camera.h"

namespace classic {

class Slot;

// Turns the player's finger into taps and swipes. A piece that was tapped stays chosen for a second: a tap on
// its neighbour then swaps them.
class ControlAssistant : public SceneMain<ControlAssistant> {
public:
    static constexpr float swapMinimumMagnitude = 30; // pixels; less is a tap
    static bool& EnableDiagonicSwap();                // four more directions

    engine::Ref<game::InputHandler> input; // where the fingers are
    engine::Ref<engine::Camera> controlCamera;
    KeptChip pressedChip;

    void CheckSwap(engine::Vec2 move); // since the finger came down
    void ReleasePressedChip() { pressedChip = {}; }
    // The cell that has been pointed out in this frame: the mouse does it as it is pressed, a finger as it
    // leaves.
    engine::Ref<Slot> GetSlotFromTouch() const;
    engine::Ref<Slot> SlotAt(engine::Vec2 screenPosition) const;

    void Update() override;

protected:
    using Finger = game::InputHandler::PointerData;
    virtual void Handle(const Finger& finger, bool hasCome); // from its press on a cell to its release
    void Press(engine::Ref<Chip> chip, engine::Vec2 at);
    void Drag(const Finger& finger); // the pressed piece, if there is one

private:
    static constexpr float waitingLimitTime = 1;

    int fingerId = 0;
    bool isFollowing = false, hasPointed = false;
    engine::Vec2 pressPoint{0};
    bool hasShaken = false;
    float waitingTimeAfterFirstTap = 0;

    void FollowFinger();
    void CheckCantSwap(engine::Ref<Slot> under); // shakes the piece where it can't go, once a touch
    bool MaySwap() const;
    bool IsNeighbour(const Slot& cell) const; // of the chosen piece
    void Tap();
    void Swipe(Side side);
    void Roll(Chip& candy, Side side);
};

} // namespace classic
