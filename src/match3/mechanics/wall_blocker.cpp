/*
 * A slot component that blocks the one side its direction equals: IntVector2::left sets
 * isBlockingLeft alone, and a vector that is none of the four blocks nothing.
 */
#include "match3/mechanics/wall_blocker.h"

namespace ZVMatch3 {

WallBlocker::WallBlocker(IntVector2 blockDirection)
    : SlotComponent(Kind, 0,
                    {.isMovingWithConveyor = true,
                     .isBlockingUp = blockDirection == IntVector2::up,
                     .isBlockingDown = blockDirection == IntVector2::down,
                     .isBlockingLeft = blockDirection == IntVector2::left,
                     .isBlockingRight = blockDirection == IntVector2::right}),
      blockDirection(blockDirection) {}

} // namespace ZVMatch3
