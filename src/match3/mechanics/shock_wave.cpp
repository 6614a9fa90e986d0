/*
 * Displaces what cells show, either one cell or a square ring around a centre, by setting the
 * offset and the spring's position together.
 */
#include "match3/mechanics/shock_wave.h"

#include <algorithm>
#include <cstdlib>

#include "core/basics/zv_math.h"
#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

void ApplyDisplace(Slot& slot, IntVector2 awayFrom, float offset) {
    const engine::Vec3 way = slot.LocalPositionOfCenter() - slot.game.LocalPositionOfCenter(awayFrom);
    // Replaces an earlier push instead of adding to it.
    slot.offsetPosition = Direction(way) * offset;
    slot.positionIntegrator.currentPosition = slot.offsetPosition;
}

void AffectOuterCircleWithExplosion(const Match3Game& game, IntVector2 centre, int distance, float offset) {
    for (int dx = -distance; dx <= distance; dx++)
        for (int dy = -distance; dy <= distance; dy++) {
            // The larger of the two steps counts, so corners belong to the ring: distance 1 gives
            // 8 cells, distance 2 gives 16.
            const bool isOnRing = std::max(std::abs(dx), std::abs(dy)) == distance;
            Slot* slot = isOnRing ? game.GetSlot(centre + IntVector2{dx, dy}) : nullptr;
            if (slot) ApplyDisplace(*slot, centre, offset);
        }
}

} // namespace ZVMatch3
