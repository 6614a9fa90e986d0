#pragma once

#include "classic/levels/board_position.h"
#include "engine/component.h"

namespace classic {

class Slot;

// Sends each piece that comes to rest here to another cell.
class SlotTeleport : public engine::Component {
public:
    int targetID = 0;
    engine::Ref<Slot> slot, target; // without a target nothing happens

    static BoardPosition ConvertIDtoPosition(int teleportID); // ids count 12 columns
    void Created() override;
    void Started() override;
    void Update() override;

private:
    static constexpr float delay = 0.15f;
    double lastTime = -10;
};

} // namespace classic
