#pragma once

#include <vector>

#include "core/item_color.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Match3Game;

// A cell as the search for moves sees it.
struct RepresentationSlot {
    IntVector2 position;
    ItemColor itemColor = ItemColor::Red;
    bool canFormColorMatches = false;
    bool isOutsideBoard = false;
    bool canMove = false;
    bool wallLeft = false, wallRight = false, wallUp = false, wallDown = false;
    bool isOutOfPlayArea = false; // a hole

    bool IsBlocked(IntVector2 direction) const;
    bool IsBlockedTo(const RepresentationSlot& other) const;
};

// A light snapshot of the board for the search for moves. (The one for colouring is PopulateBoard's.)
class BoardRepresentation {
public:
    IntVector2 size;
    std::vector<RepresentationSlot> slots; // row by row

    void Init(const Match3Game& game);
    // Outside the board one that says so.
    const RepresentationSlot& GetSlot(IntVector2 position) const;
};

} // namespace ZVMatch3
