#include "match3/mechanics/shock_wave.h"

#include "core/basics/zv_math.h"
#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

engine::Vec3 DirectionBetween(engine::Vec3 from, engine::Vec3 to) { return Direction(to - from); }

void ApplyDisplace(Slot& slot, IntVector2 awayFrom, float offset) {
    slot.offsetPosition =
        DirectionBetween(slot.game.LocalPositionOfCenter(awayFrom), slot.LocalPositionOfCenter()) * offset;
    slot.positionIntegrator.currentPosition = slot.offsetPosition;
}

void AffectOuterCircleWithExplosion(const Match3Game& game, IntVector2 centre, int distance, float offset) {
    for (int dx = -distance; dx <= distance; dx++) {
        const bool isSide = dx == -distance || dx == distance;
        for (int dy = -distance; dy <= distance; dy += isSide ? 1 : 2 * distance)
            if (Slot* slot = game.GetSlot(centre + IntVector2{dx, dy})) ApplyDisplace(*slot, centre, offset);
    }
}

} // namespace ZVMatch3
