#pragma once

#include <vector>

#include "core/player/item_color.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class BoardGeometry;

// A cell as the search for moves sees it. A hole, and whatever lies outside, can neither move nor match.
struct RepresentationSlot {
    IntVector2 position;
    ItemColor itemColor = ItemColor::Unknown; // of a piece that can match now, else Unknown
    bool canMove = false;
    bool wallLeft = false, wallRight = false, wallUp = false, wallDown = false; // of this cell

    bool CanFormColorMatches() const { return itemColor != ItemColor::Unknown; }
    bool IsBlocked(IntVector2 direction) const;
    bool IsBlockedTo(const RepresentationSlot& other) const; // by a wall on either side
};

// A light snapshot of the board for the search for moves. (The one for colouring is PopulateBoard's.)
class BoardRepresentation {
public:
    IntVector2 size;
    std::vector<RepresentationSlot> slots; // row by row

    void Init(const BoardGeometry& geometry);
    size_t Index(IntVector2 position) const { return size_t(position.y * size.x + position.x); }
    const RepresentationSlot& GetSlot(IntVector2 position) const;
};

} // namespace ZVMatch3
