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

private:
    static constexpr float waitingLimitTime = 1;
    engine::Vec2 pressPoint{0};
    float waitingTimeAfterFirstTap = 0;

    bool MaySwap() const;
    bool IsNeighbour(const Slot& cell) const; // of the chosen piece
    void Swipe(Side side);
    void Roll(Chip& candy, Side side);
};

} // namespace classic
