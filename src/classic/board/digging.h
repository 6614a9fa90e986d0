#pragma once

#include "classic/levels/board_position.h"
#include "engine/component.h"
#include "engine/motion/ease.h"

namespace classic {

class Slot;

// The ground of a digging level: it is scrolled on, line by line, as it is dug up. Moving cells is its craft;
// the regions that slide use it too.
class Digging : public engine::Component {
public:
    bool isProcessDigBoard = false;

    static bool IsDigBlock(int x, int y);
    int SearchHighestDigBlock() const; // how far blocks reach from the edge where new lines come in
    bool DigCheckLineDataIndexEnd() const;
    engine::Routine ProcessDigMoveNextLine();

    // Moves a cell with all that is on it and in its record. Gives the seconds that it takes.
    float MoveSlot(int fromX, int fromY, int targetX, int targetY, float movingTime, engine::Ease easeType);

private:
    engine::Routine ProcessDigBoard();
    engine::Routine Leave(engine::Ref<Slot> slot, engine::Ref<Slot> next, BoardPosition step);
    void NewCell(int x, int y);
};

} // namespace classic
