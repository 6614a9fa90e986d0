#pragma once

#include <array>
#include <vector>

#include "classic/levels/board_regions.h"
#include "classic/levels/grid.h"
#include "engine/component.h"

namespace classic {

class Slot;

enum class BoardOutlineType {
    Null = -1,
    LT = 0,
    RoundLT,
    RT,
    RoundRT,
    LB,
    RoundLB = 5,
    RB,
    RoundRB,
    HT,
    HB,
    VL = 10,
    VR,
    LT_RB,
    RT_LB,
    LT_Edge,
    RT_Edge = 15,
    LB_Edge,
    RB_Edge,
    Max
};

// Draws the frame around the cells, the edges of what moves, and where the player is to begin.
class BoardOutline : public engine::Component {
public:
    engine::Ref<engine::SceneObject> BoardOutlineGroup;
    bool enabledTutorialOutlineEffect = false;

    void DrawBoardOutline();
    // At the lower left corner of a cell; one more column and row than there are cells.
    BoardOutlineType GetOutlineType(int x, int y) const;
    void FadeBoardOutline(bool isFadeIn);
    void OffBoardOutline();

    void DrawMovingSlotOutlineEffect(MapDataMovingSlot& movingSlot);
    void DrawRotationSlotOutlineEffect(MapDataRotationSlot& rotationSlot);

    void DrawTutorialOutlineEffect();
    void RemoveTutorialOutlineEffect();

    engine::Ref<engine::SceneObject> GetNewFruitBoxDragLine(engine::Vec3 from, engine::Vec3 to);
};

} // namespace classic
