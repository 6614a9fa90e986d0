/*
 * Walks outwards from a cell and hits one cell on both sides per step, with 0.04 seconds between
 * steps.
 */
#include "classic/pieces/crush_line.h"

namespace classic {

engine::Routine CrushLine(int x, int y, bool isAcross, Hit hit) {
    struct Arm {
        Side side;
        bool doPaintJelly;
    };
    Arm arms[] = {{isAcross ? Side::Left : Side::Top, hit.doPaintJelly},
                  {isAcross ? Side::Right : Side::Bottom, hit.doPaintJelly}};
    for (int i = 1; i < (isAcross ? MaxWidth : MaxHeight); i++) {
        bool hasHit = false;
        for (Arm& arm : arms) {
            const auto board = BoardManager::main();
            const int toX = x + i * Utils::SideOffsetX(arm.side), toY = y + i * Utils::SideOffsetY(arm.side);
            if (!BoardManager::IsInside(toX, toY)) continue;
            hasHit = true;
            // Kept per arm, so jelly found on the left isn't carried to the right. It counts from
            // this very cell on.
            if (auto slot = board->GetSlot(toX, toY)) arm.doPaintJelly |= slot->IsPaintedJelly;
            hit.crushDir = arm.side;
            hit.doPaintJelly = arm.doPaintJelly;
            board->SlotCrush(toX, toY, hit);
        }
        // Steps with both arms off the board take no time.
        if (hasHit) co_await engine::Seconds{0.04};
    }
}

} // namespace classic
