#pragma once

#include <vector>

#include "classic/levels/board_position.h"
#include "engine/component.h"
#include "engine/scene_object.h"

namespace classic {

class Slot;

// Milk on a cell. It flows in from its neighbours until the cell is full; for crackers it is there at once.
class SlotMilk : public engine::Component {
public:
    engine::Ref<Slot> slot;

    void Created() override;
    void GenerateMilkLayer();
    void FillMilkTile(); // at once
    void FillMilk();     // asked for in every frame: the flow begins once, each new side adds its picture
    bool IsEnableContinuousDiagonalFill() const { return fillMilkFrameCount > 0; }
    // It passes straight ways, and slanting ones beside a cell that it flows into.
    bool IsOpen(Side side) const;
    bool ComesFrom(Side side) const; // a full neighbour

private:
    std::vector<Side> fillingSide; // where it has come in
    bool isFlowing = false;
    int fillMilkFrameCount = 0;
    engine::Ref<engine::SceneObject> MilkLayer;

    std::vector<Side> EnterNewSides();
    engine::Routine FlowIn();
    void Show(bool shown);
};

} // namespace classic
