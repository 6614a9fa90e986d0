/*
 * Walks each force direction from two cells away to the board's edge and collects the slots found;
 * a hole doesn't end the walk.
 */
#include "match3/board/cells/gravity.h"

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

std::vector<Slot*> Gravity::FindSlotsToWhichCanJumpTo(IntVector2 origin, const Match3Game& game) const {
    std::vector<Slot*> found;
    for (IntVector2 direction : ForceDirections())
        for (IntVector2 at = origin + direction * 2; game.board.IsInBoard(at); at += direction)
            if (Slot* slot = game.GetSlot(at)) found.push_back(slot);
    return found;
}

} // namespace ZVMatch3
