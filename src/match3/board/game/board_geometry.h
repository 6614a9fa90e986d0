#pragma once

#include <memory>
#include <vector>

#include "engine/scene_object.h"
#include "match3/board/game/match3_board.h"
#include "match3/board/game/maximum_color_helper.h"

namespace ZVMatch3 {

// A level's board in space: where its cells lie, and which of them an effect would hit.
class BoardGeometry {
public:
    std::shared_ptr<const LevelDefinition> level; // the board points into it
    Match3Board board;
    engine::Ref<engine::SceneObject> boardContainer; // carries the board; may be missing
    engine::Vec2 slotPhysicalSize{1, 1};

    Slot* GetSlot(IntVector2 position) const { return board.GetSlot(position); } // none outside or for a hole

    // ---- places. "Local" ones are in the board's space
    engine::Vec3 LocalPositionOfCenter(IntVector2 position) const; // also outside the board
    engine::Vec3 LocalPositionOfMiddle(IntVector2 corner, IntVector2 opposite) const;
    IntVector2 ClosestBoardPositionFromLocalPosition(engine::Vec3 point) const; // the cell under it
    IntVector2 BoardPositionFromLocalPosition(engine::Vec3 point) const;        // changes at cell centres
    IntVector2 BoardPositionFromLocalPositionRound(engine::Vec3 point) const;
    engine::Vec3 WorldToBoardPosition(engine::Vec3 world) const;
    engine::Vec3 LocalToWorldPosition(engine::Vec3 local) const;
    float BoardContainerScale() const;
    int SlotsDistanceToEndOfBoard(IntVector2 position, IntVector2 direction) const;
    Slot* FirstSlotOnDirection(IntVector2 position, IntVector2 direction) const; // itself included
    Slot* LastSlotOnDirection(Slot* origin, IntVector2 direction) const;         // over holes

    // ---- what an effect would hit, in one list that the next call overwrites
    const std::vector<Slot*>& GetAllPlayingSlots();
    const std::vector<Slot*>& GetArea(IntVector2 centre, int maxRadius);      // a square
    const std::vector<Slot*>& GetCross(IntVector2 centre, int radius);        // whole rows and columns
    const std::vector<Slot*>& GetCrossArea(IntVector2 centre, int maxRadius); // a diamond
    const std::vector<Slot*>& GetBombArea(IntVector2 centre, int maxRadius);
    const std::vector<Slot*>& GetHorizontalLine(IntVector2 centre);
    const std::vector<Slot*>& GetVerticalLine(IntVector2 centre);
    const std::vector<Slot*>& GetSeekingMissleArea(IntVector2 centre);
    const std::vector<Slot*>& GetAreaOfEffect(ChipType chipType, IntVector2 centre);
    int SeekingMissleCrossRadius() const;

    // ---- and a disco ball, in a second such list
    const std::vector<Slot*>& SlotsInDiscoBallDestroy(ItemColor itemColor, bool replaceWithBombs = false);
    std::vector<Slot*> SlotsThatCanParticipateInDiscoBallAffectedArea(ItemColor itemColor,
                                                                      bool replaceWithBombs) const;
    ItemColor BestItemColorForDiscoBomb(bool replaceWithBombs = false);

protected:
    ~BoardGeometry() = default;

private:
    engine::Vec3 BottomLeft() const; // centre of the cell (0, 0)
    engine::Vec2 CellsFromBottomLeft(engine::Vec3 point) const;
    void AddAffecting(int left, int right, int bottom, int top);

    // Reused, so that a quiet step allocates nothing.
    std::vector<Slot*> affectingList, discoBallSlots;
    MaximumColorHelper maxColorHelper;
};

} // namespace ZVMatch3
