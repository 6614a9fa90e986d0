/*
 * Marks the cells around a wall so that neither the straight way through it nor the slanting ways
 * past its ends stay open.
 */
#include "classic/board/wall.h"

#include "classic/board/board_manager.h"

namespace classic {

void Wall::Initialize() {
    const auto board = BoardManager::main();
    const auto cut = [&](int atX, int atY, Side side) {
        if (auto slot = board->GetSlot(atX, atY)) slot->SetWall(side);
    };
    if (!board->GetSlot(x, y) || !board->GetNearSlot(x, y, h ? Side::Top : Side::Right)) {
        engine::Destroy(object);
        return;
    }
    // Lying at (4, 3), it also cuts (3, 4) and (5, 4), whose downward slanting ways both lead into
    // (4, 3).
    if (h) {
        cut(x, y, Side::Top);
        cut(x, y + 1, Side::Bottom);
        cut(x - 1, y + 1, Side::BottomRight);
        cut(x + 1, y + 1, Side::BottomLeft);
    } else {
        cut(x, y, Side::Right);
        cut(x + 1, y, Side::Left);
        cut(x, y + 1, Side::BottomRight);
        cut(x, y - 1, Side::TopRight);
    }
}

} // namespace classic
