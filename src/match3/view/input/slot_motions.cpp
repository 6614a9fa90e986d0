/*
 * Changes the offsets with which single cells are drawn, leaving their places on the board alone.
 */
#include "match3/view/input/slot_motions.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/basics/zv_math.h"
#include "match3/board/cells/slot.h"

namespace ZVMatch3 {

using engine::Vec3;

void ShakeSlot(Slot& slot, Vec3 about, float amplitude, float phaseOffsetMult, float angle) {
    Vec3 away = slot.LocalPositionOfCenter() - about;
    away.z = 0;
    // A cell at the point itself has no direction, and the division below would be by 0.
    if (away == Vec3(0)) away = {1, 0, 0};
    const float square = glm::dot(away, away);
    slot.offsetPosition +=
        away * (amplitude / std::sqrt(square) * ZVMath::Tremble(square * phaseOffsetMult + angle));
}

void PullSlot(Slot& slot, Vec3 offset, float share) {
    // It starts from prevOffsetPosition because the spring overwrites offsetPosition. With a share
    // of 0.25 towards 0.4, it goes from 0 to 0.1, then to 0.175.
    slot.prevOffsetPosition = engine::Lerp(slot.prevOffsetPosition, offset, share);
    slot.offsetPosition = slot.prevOffsetPosition;
    slot.positionIntegrator.SetPosition(slot.offsetPosition);
}

void DrawNear(Slot& slot, Slot& partner, float way, float partnerScale) {
    const Vec3 centre = slot.LocalPositionOfCenter();
    slot.offsetPosition = engine::Lerp(centre, partner.LocalPositionOfCenter(), way) - centre;
    partner.offsetScale = Vec3(partnerScale);
}

} // namespace ZVMatch3
