#pragma once

#include <random>

#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// A level that nobody drew, in which any mechanics may meet. Pieces come in at the top and only go down, so
// nothing runs in a ring. Some can't be won.
struct RandomLevel : LevelDefinition {
    explicit RandomLevel(uint32_t seed);

private:
    int Random(int count) { return int(random() % uint32_t(count)); }
    SlotDefinition& At(int x, int y) { return *GetSlot(IntVector2{x, y}); }
    void AddObstacle(SlotDefinition& slot);
    void AddBurriedElements();
    void AddBelt();
    void AddMonster();
    void ConnectColumn(int x);
    void AddGoals();

    std::mt19937 random;
    int portalCount = 0;
};

} // namespace ZVMatch3
