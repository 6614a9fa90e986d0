/*
 * Resets the moving parts of a board, marks them when a cell inside is crushed and gives their
 * effects back to the pool.
 */
#include "classic/levels/board_regions.h"

#include <fmt/core.h>

#include "engine/pools.h"

namespace classic {

void BoardRegion::ClearEffects() {
    if (listEffects.empty()) return;
    if (auto pool = engine::ObjectPool::Named("GamePlaying"))
        for (const auto& effect : listEffects) pool->GiveBack(effect);
    listEffects.clear();
}

void MapDataMovingSlot::InitForGamePlay() {
    isTrigger = isMoveReverse = false;
    ClearEffects();
}

void MapDataMovingSlot::CheckTriggerCrushSlot(int x, int y) {
    // Rows count upwards, so the region reaches down from its top: with Top() 5 and a height of 2
    // it holds rows 5 and 4.
    if (x >= Left() && x < Left() + width && y > Top() - height && y <= Top()) isTrigger = true;
}

std::string MapDataMovingSlot::GetJsonFormat() const {
    // Nothing separates the numbers, so they stay readable only with one digit each, such as
    // "1234:23".
    return fmt::format("{}{}{}{}:{}{}", startX, startY, targetX, targetY, width, height);
}

void MapDataRotationSlot::InitForGamePlay() {
    isTrigger = false;
    ClearEffects();
}

void MapDataRotationSlot::CheckTriggerCrushSlot(int x, int y) {
    // Size 3 around (4, 4) covers columns and rows 3 to 5, size 2 covers 3 to 4.
    if (x >= Left() && x < Left() + size && y > Top() - size && y <= Top()) isTrigger = true;
}

std::string MapDataRotationSlot::GetJsonFormat() const {
    return fmt::format("{}{}:{}{}", centerX, centerY, size, isClockwork ? "C" : "R");
}

} // namespace classic
