/*
 * Takes a flat copy of the board for the search for moves. Init reads colour, mobility and walls
 * out of each slot once; after that the search asks GetSlot and IsBlockedTo and needs no live
 * slots. The copy doesn't follow the board, so Init must run again after a change.
 */
#include "match3/board/moves/board_representation.h"

#include "match3/board/game/board_geometry.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

bool RepresentationSlot::IsBlocked(IntVector2 direction) const {
    return (direction.x < 0 && wallLeft) || (direction.x > 0 && wallRight) || (direction.y < 0 && wallDown) ||
           (direction.y > 0 && wallUp);
}

bool RepresentationSlot::IsBlockedTo(const RepresentationSlot& other) const {
    const IntVector2 direction = other.position - position;
    // Each cell is asked from its own side: from (2,3) to (3,3) that is this cell's right wall and
    // the other's left one.
    return IsBlocked(direction) || other.IsBlocked(-direction);
}

void BoardRepresentation::Init(const BoardGeometry& geometry) {
    size = geometry.board.size;
    slots.resize(geometry.board.slots.size());
    for (size_t i = 0; i < slots.size(); i++) {
        RepresentationSlot& cell = slots[i];
        // Resets the whole cell, so a second Init leaves nothing old behind and a hole keeps only
        // its position.
        cell = {.position = geometry.board.PositionFromIndex(int(i))};
        const Slot* slot = geometry.board.slots[i];
        if (!slot) continue;
        if (FindMatches::CanParticipateInMatch(slot))
            cell.itemColor = slot->GetSlotComponent<Chip>()->itemColor;
        cell.canMove = !slot->IsSlotSwapSuspended();
        const SlotAnswers& answers = slot->Answers();
        cell.wallLeft = answers.isBlockingLeft;
        cell.wallRight = answers.isBlockingRight;
        cell.wallUp = answers.isBlockingUp;
        cell.wallDown = answers.isBlockingDown;
    }
}

const RepresentationSlot& BoardRepresentation::GetSlot(IntVector2 p) const {
    static const RepresentationSlot outside;
    // Both bounds are tested before Index, since x = -1 in row 1 would otherwise land on the end
    // of row 0.
    return p.x >= 0 && p.y >= 0 && p.x < size.x && p.y < size.y ? slots[Index(p)] : outside;
}

} // namespace ZVMatch3
