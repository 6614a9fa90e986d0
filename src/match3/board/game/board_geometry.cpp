/*
 * Turns cells into points of the board's space and back, and collects the slots that an effect
 * would hit. The grid is centred on the origin, and conversions both ways start from BottomLeft.
 * Areas around a centre are gathered through AddAffecting, which clips to the board and leaves out
 * holes. They share affectingList and return a reference to it, so a result must be used or copied
 * before the next area is asked for. The disco ball's slots go to a list of their own.
 */
#include "match3/board/game/board_geometry.h"

#include <algorithm>
#include <cmath>

#include "match3/board/pieces/chip.h"
#include "match3/board/settings/match3_settings.h"

// Where cells lie, and which ones an effect hits.

namespace ZVMatch3 {

// ---- positions

engine::Vec3 BoardGeometry::BottomLeft() const {
    // The first and last centres lie equally far from 0: nine columns of width 1 start at -4,
    // eight at -3.5.
    return {float(board.size.x - 1) * slotPhysicalSize.x / -2,
            float(board.size.y - 1) * slotPhysicalSize.y / -2, 0};
}

engine::Vec3 BoardGeometry::LocalPositionOfCenter(IntVector2 position) const {
    return BottomLeft() +
           engine::Vec3(float(position.x) * slotPhysicalSize.x, float(position.y) * slotPhysicalSize.y, 0);
}

engine::Vec3 BoardGeometry::LocalPositionOfMiddle(IntVector2 corner, IntVector2 opposite) const {
    return (LocalPositionOfCenter(corner) + LocalPositionOfCenter(opposite)) * 0.5f;
}

engine::Vec2 BoardGeometry::CellsFromBottomLeft(engine::Vec3 point) const {
    return engine::Vec2(point - BottomLeft()) / slotPhysicalSize;
}

IntVector2 BoardGeometry::ClosestBoardPositionFromLocalPosition(engine::Vec3 point) const {
    // The floor in the called method changes at cell centres, so half a cell is added to make it
    // change at cell edges. With unit cells, a point 1.7 from the bottom left becomes 2.2 and
    // gives cell 2, which spans 1.5 to 2.5.
    return BoardPositionFromLocalPosition(point + engine::Vec3(slotPhysicalSize / 2.0f, 0));
}

IntVector2 BoardGeometry::BoardPositionFromLocalPosition(engine::Vec3 point) const {
    const engine::Vec2 cells = CellsFromBottomLeft(point);
    // A plain cast would round towards zero and put -0.4 in column 0 instead of -1.
    return {int(std::floor(cells.x)), int(std::floor(cells.y))};
}

IntVector2 BoardGeometry::BoardPositionFromLocalPositionRound(engine::Vec3 point) const {
    const engine::Vec2 cells = CellsFromBottomLeft(point);
    // In the default rounding mode halves go to the even cell: 0.5 gives 0 and 1.5 gives 2, while
    // ClosestBoardPositionFromLocalPosition gives 1 and 2.
    return {int(std::nearbyint(cells.x)), int(std::nearbyint(cells.y))};
}

engine::Vec3 BoardGeometry::WorldToBoardPosition(engine::Vec3 world) const {
    // Without a container, world and board space are taken as the same. Depth is dropped either
    // way.
    return engine::Vec3(engine::Vec2(boardContainer ? boardContainer->ToLocal(world) : world), 0);
}

engine::Vec3 BoardGeometry::LocalToWorldPosition(engine::Vec3 local) const {
    return engine::Vec3(engine::Vec2(boardContainer ? boardContainer->ToWorld(local) : local), 0);
}

float BoardGeometry::BoardContainerScale() const {
    return boardContainer ? boardContainer->LocalScale().x : 1;
}

int BoardGeometry::SlotsDistanceToEndOfBoard(IntVector2 position, IntVector2 direction) const {
    // A direction with both parts set is measured along x alone. On a board 9 wide, x = 2 has 6
    // cells to its right and 2 to its left.
    if (direction.x) return direction.x > 0 ? board.size.x - 1 - position.x : position.x;
    if (direction.y) return direction.y > 0 ? board.size.y - 1 - position.y : position.y;
    return 0;
}

Slot* BoardGeometry::FirstSlotOnDirection(IntVector2 position, IntVector2 direction) const {
    // With no step the loop below would never leave a hole inside the board.
    if (direction == IntVector2::zero) return nullptr;
    // A start outside the board ends the search at once, even if the direction leads back in.
    for (; board.IsInBoard(position); position += direction)
        if (Slot* slot = GetSlot(position)) return slot;
    return nullptr;
}

Slot* BoardGeometry::LastSlotOnDirection(Slot* origin, IntVector2 direction) const {
    if (!origin || direction == IntVector2::zero) return origin;
    Slot* last = origin;
    // Runs on to the edge instead of stopping at the first hole; if nothing lies beyond, the
    // origin itself is returned.
    for (IntVector2 at = origin->position + direction; board.IsInBoard(at); at += direction)
        if (Slot* slot = GetSlot(at)) last = slot;
    return last;
}

// ---- areas

// Column by column from the left, each from its bottom; ends included.
void BoardGeometry::AddAffecting(int left, int right, int bottom, int top) {
    const IntVector2 last = board.size - IntVector2{1, 1};
    // Bounds may lie outside the board or be crossed, in which case nothing is added. GetCross
    // counts on this near the edges.
    for (int x = std::max(left, 0); x <= std::min(right, last.x); x++)
        for (int y = std::max(bottom, 0); y <= std::min(top, last.y); y++)
            if (Slot* slot = GetSlot({x, y})) affectingList.push_back(slot);
}

const std::vector<Slot*>& BoardGeometry::GetAllPlayingSlots() {
    affectingList.clear();
    for (Slot* slot : board.slots)
        if (slot) affectingList.push_back(slot);
    return affectingList;
}

const std::vector<Slot*>& BoardGeometry::GetArea(IntVector2 centre, int maxRadius) {
    affectingList.clear();
    AddAffecting(centre.x - maxRadius, centre.x + maxRadius, centre.y - maxRadius, centre.y + maxRadius);
    return affectingList;
}

const std::vector<Slot*>& BoardGeometry::GetCross(IntVector2 centre, int radius) {
    // Must come first, as it empties the list. The arms then start just outside this square, so
    // that no slot is listed twice: with radius 1 around (4, 4) on a 9 by 9 board, the square
    // takes rows 3 to 5 and the upright arms rows 0 to 2 and 6 to 8.
    GetArea(centre, radius);
    for (int x = centre.x - radius; x <= centre.x + radius; x++) {
        AddAffecting(x, x, 0, centre.y - radius - 1);
        AddAffecting(x, x, centre.y + radius + 1, board.size.y - 1);
    }
    for (int y = centre.y - radius; y <= centre.y + radius; y++) {
        AddAffecting(0, centre.x - radius - 1, y, y);
        AddAffecting(centre.x + radius + 1, board.size.x - 1, y, y);
    }
    return affectingList;
}

const std::vector<Slot*>& BoardGeometry::GetCrossArea(IntVector2 centre, int maxRadius) {
    affectingList.clear();
    for (int dx = -maxRadius; dx <= maxRadius; dx++) {
        // Each column away from the centre costs one cell of height: a radius of 2 gives heights
        // 0, 1, 2, 1, 0, or 13 cells.
        const int height = maxRadius - std::abs(dx);
        AddAffecting(centre.x + dx, centre.x + dx, centre.y - height, centre.y + height);
    }
    return affectingList;
}

namespace {

// How far a bomb reaches up and down, so many columns beside it.
int BombHeight(int radius, int columns) {
    switch (GeneralSettings::bombRangeType) {
    case BombRangeType::Diamond: return radius - columns;
    // Radius 2 gives heights 2, 2 and 1 at 0, 1 and 2 columns, a 5 by 5 square without its
    // corners. The minimum keeps the centre column from reaching one cell too far.
    case BombRangeType::Circle: return std::min(radius - columns + 1, radius);
    default: return radius;
    }
}

} // namespace

const std::vector<Slot*>& BoardGeometry::GetBombArea(IntVector2 centre, int maxRadius) {
    const bool isSmaller = GeneralSettings::bombRangeType == BombRangeType::Candy;
    // This type takes the full square in BombHeight but one ring less: 2 becomes a 3 by 3 area.
    // The radius stops at 0, which still hits the centre.
    const int radius = isSmaller ? std::max(maxRadius - 1, 0) : maxRadius;
    affectingList.clear();
    for (int dx = -radius; dx <= radius; dx++) {
        const int height = BombHeight(radius, std::abs(dx));
        AddAffecting(centre.x + dx, centre.x + dx, centre.y - height, centre.y + height);
    }
    return affectingList;
}

const std::vector<Slot*>& BoardGeometry::GetHorizontalLine(IntVector2 centre) {
    affectingList.clear();
    AddAffecting(0, board.size.x - 1, centre.y, centre.y);
    return affectingList;
}

const std::vector<Slot*>& BoardGeometry::GetVerticalLine(IntVector2 centre) {
    affectingList.clear();
    AddAffecting(centre.x, centre.x, 0, board.size.y - 1);
    return affectingList;
}

int BoardGeometry::SeekingMissleCrossRadius() const {
    return GeneralSettings::seekingRangeType == SeekingRangeType::Normal ? 1 : 0;
}

const std::vector<Slot*>& BoardGeometry::GetSeekingMissleArea(IntVector2 centre) {
    return GetCrossArea(centre, SeekingMissleCrossRadius());
}

const std::vector<Slot*>& BoardGeometry::GetAreaOfEffect(ChipType chipType, IntVector2 centre) {
    switch (chipType) {
    case ChipType::Bomb: return GetBombArea(centre, 2);
    case ChipType::HorizontalRocket: return GetHorizontalLine(centre);
    case ChipType::VerticalRocket: return GetVerticalLine(centre);
    case ChipType::SeekingMissle: return GetSeekingMissleArea(centre);
    // Emptied so that the slots of an earlier call are not taken for this one's.
    default: affectingList.clear(); return affectingList;
    }
}

// ---- the disco ball

const std::vector<Slot*>& BoardGeometry::SlotsInDiscoBallDestroy(ItemColor itemColor, bool replaceWithBombs) {
    discoBallSlots.clear();
    for (Slot* slot : board.slots)
        if (slot && slot->CanParticipateInDiscoBombAffectedArea(itemColor, replaceWithBombs))
            discoBallSlots.push_back(slot);
    return discoBallSlots;
}

std::vector<Slot*>
BoardGeometry::SlotsThatCanParticipateInDiscoBallAffectedArea(ItemColor itemColor,
                                                              bool replaceWithBombs) const {
    // A new list in update order, which the caller may keep, unlike the shared one above.
    std::vector<Slot*> found;
    for (Slot* slot : board.sortedSlotsUpdateList)
        if (slot->CanParticipateInDiscoBombAffectedArea(itemColor, replaceWithBombs)) found.push_back(slot);
    return found;
}

ItemColor BoardGeometry::BestItemColorForDiscoBomb(bool replaceWithBombs) {
    maxColorHelper.Clear();
    for (const Slot* slot : board.slots) {
        const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
        // Each chip is tested with its own colour, so a colour is counted only where a ball of
        // that colour would hit. Slots without a chip have no say.
        if (chip && slot->CanParticipateInDiscoBombAffectedArea(chip->itemColor, replaceWithBombs))
            maxColorHelper.AddColor(chip->itemColor);
    }
    return maxColorHelper.MaxColor();
}

} // namespace ZVMatch3
