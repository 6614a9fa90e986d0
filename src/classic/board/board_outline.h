#pragma once

#include <string>
#include <vector>

#include "classic/levels/board_regions.h"
#include "classic/levels/grid.h"
#include "engine/component.h"

namespace classic {

class Slot;

// A piece of the frame, named by the corner where it lies: LT has its cells to the lower right.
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
std::string OutlineTemplate(BoardOutlineType type); // its name in ContentAssistant: "Outline_RoundLT"

// Draws the frame around the cells, the edges of what moves, and where the player is to begin.
class BoardOutline : public engine::Component {
public:
    engine::Ref<engine::SceneObject> BoardOutlineGroup;
    bool enabledTutorialOutlineEffect = false;

    void DrawBoardOutline();
    // At the lower left corner of a cell; there is one more column and row of them than of cells.
    BoardOutlineType GetOutlineType(int x, int y) const;
    void FadeBoardOutline(bool isFadeIn);
    void OffBoardOutline();

    void DrawMovingSlotOutlineEffect(MapDataMovingSlot& movingSlot);
    void DrawRotationSlotOutlineEffect(MapDataRotationSlot& rotationSlot);

    void DrawTutorialOutlineEffect();
    void RemoveTutorialOutlineEffect();

    engine::Ref<engine::SceneObject> GetNewFruitBoxDragLine(engine::Vec3 from, engine::Vec3 to);

private:
    void OpenAtGate(Grid<BoardOutlineType>& corners, int gateX, int gateY) const;
    void DrawEdges(BoardRegion& region, int left, int top, int width, int height);
    void ColorAll(float alpha);
    engine::Routine Fade(bool isFadeIn);
    void ShowGuideCursor(const Slot& from, const Slot& to);
    engine::Routine doTutorialCursorAnimation(engine::Vec3 from, engine::Vec3 to);

    std::vector<engine::Ref<engine::SceneObject>> objTutorialEffects;
    engine::Ref<engine::SceneObject> objTutorialGuideCursor;
    engine::Running fading;
};

} // namespace classic
