/*
 * Moves the drawn places of board cells around a finger. In a frame, UpdateDisplace() lets
 * TrackDisplace() take or drop the press, then steps the springs, and only then may
 * ApplyDisplace() pull cells towards the targets that Lean() works out. The order matters because
 * the springs write the offsets afresh, and a pull overwrites them and hands the result back to
 * the spring. So a cell that is let go swings back from where the finger had it. UpdateFollower()
 * keeps a track of its own for the glow at the finger.
 */
#include <cmath>
#include <glm/geometric.hpp>

#include "core/basics/zv_math.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/input/player_input.h"
#include "match3/view/input/slot_motions.h"

// The pieces near the finger lean towards it, or go along with it, and spring back. All of it is looks.

namespace ZVMatch3 {

using engine::Clamp01;
using engine::Vec3;

namespace {

bool IsNumber(Vec3 v) { return std::isfinite(v.x) && std::isfinite(v.y); }

void PutAtRest(Slot& slot) {
    slot.offsetPosition = slot.prevOffsetPosition = Vec3(0);
    slot.offsetScale = Vec3(1);
    slot.positionIntegrator.ResetAcceleration(); // it still swings back from where it was
}

// What is no number would stay so for ever.
void Mend(Slot& slot) {
    // An infinite offset is caught as well. The spring is reset too, since
    // UpdateDisplaceIntegration() would copy its bad position back in the next frame.
    if (IsNumber(slot.offsetPosition)) return;
    engine::LogError("NAN");
    slot.positionIntegrator.SetPosition(Vec3(0));
    PutAtRest(slot);
}

// The direction of a drag, along the rows or the columns; 0 where there is none.
Vec3 AxisOf(Vec3 drag) {
    if (drag.x == 0 && drag.y == 0) return Vec3(0);
    // The longer part wins, and a tie goes to y: (0.3, -0.5) gives (0, -1, 0).
    if (std::abs(drag.x) > std::abs(drag.y)) return {drag.x >= 0 ? 1 : -1, 0, 0};
    return {0, drag.y >= 0 ? 1 : -1, 0};
}

// How far a cell leans: towards the finger, or along with it once there is a drag. `way` leads to the finger,
// which is so much of its reach away.
Vec3 Lean(const PlayerInputSettings& settings, Vec3 way, float distance, Vec3 axis, bool isNoDrag) {
    const bool isAhead = glm::dot(axis, way) > 0;
    if (axis == Vec3(0))
        return Direction(way) * (isAhead ? settings.maxDisplaceFwd : settings.maxDisplaceBck) *
               (1 - Clamp01(settings.displaceCurve.Eval(distance)));
    // A curve value of 0 leaves the full strength, 1 leaves none. With a strength of 0.4, a
    // noDragFactor of 0.5 and a curve value of 0.25, push is 0.4 * 0.5 * 0.75 = 0.15 before the
    // clamp.
    const float push = (isAhead ? settings.velocityDisplaceFwd : settings.velocityDisplaceBck) *
                       (isNoDrag ? settings.noDragFactor : 1) *
                       (1 - Clamp01(settings.velocityDisplaceCurve.Eval(distance)));
    return axis * engine::Clamp(push, -settings.maxOffsetVelocity, settings.maxOffsetVelocity);
}

} // namespace

void PlayerInput::UpdateDisplaceIntegration() {
    const PlayerInputSettings& settings = Settings();
    const float deltaTime = game->FrameTime();
    for (Slot* slot : game->board.slots) {
        if (!slot) continue;
        slot->positionIntegrator.Update(deltaTime, settings.dampingFactor, settings.stiffness);
        slot->offsetPosition = slot->positionIntegrator.currentPosition;
        Mend(*slot);
    }
}

void PlayerInput::ResetDisplace() {
    for (Slot* slot : game->board.slots)
        if (slot) PutAtRest(*slot);
}

void PlayerInput::TrackDisplace() {
    Track& track = mouseParamsDisplace;
    const auto* finger = NewPress(track);
    if (finger)
        track = {.touchId = finger->pointerId,
                 .isMouseDown = true,
                 .mouseDownPositon = LocalMatch3Pos(finger->startPosition),
                 .firstHitSlot = GetSlotFromMousePosition(finger->startPosition)};
    const bool isHeldFast = finger && track.firstHitSlot->IsSlotSwapSuspended();
    if (!isHeldFast && !track.IsUp(*input)) return;
    // These zeros last only until UpdateDisplaceIntegration(), which UpdateDisplace() calls next:
    // it writes the springs' positions, so the cells swing back instead of jumping.
    ResetDisplace();
    track = {};
}

void PlayerInput::UpdateDisplace() {
    const PlayerInputSettings& settings = Settings();
    const Track& track = mouseParamsDisplace;
    TrackDisplace();
    UpdateDisplaceIntegration();
    if (settings.inputLineMode || (settings.switchImmediateIfPossible && !mouseParams.isMouseDown)) return;
    if (mouseParams.hasPreview) return compositeAffector.Update(); // also as the finger is lifted
    if (!track.isMouseDown || (settings.useMouse1ForBouncy && !mouseParams.isMouseDown)) return;

    const Vec3 drag = LocalPositionOf(track) - track.mouseDownPositon;
    // A long drag keeps its direction but is cut: one of length 5 counts as 2.5 if that is the
    // maximum.
    const Vec3 offset = Direction(drag) * engine::Clamp(glm::length(drag), 0, settings.maxDistanceCurrentPos);
    const float threshold = game->slotPhysicalSize.x * sizeToSwitch;
    // Even a tiny drag has an axis already; below the threshold Lean() scales its push by
    // noDragFactor.
    const bool isNoDrag = std::abs(offset.x) < threshold && std::abs(offset.y) < threshold;
    ApplyDisplace(track.firstHitSlot, track.mouseDownPositon + offset, AxisOf(offset), isNoDrag);
}

void PlayerInput::ApplyDisplace(const Slot* firstHitSlot, Vec3 current, Vec3 axis, bool isNoDrag) {
    const PlayerInputSettings& settings = Settings();
    // The clamp keeps a long frame from overshooting: a displacePull of 20 over 0.1 s would give
    // 2, and becomes 1, which lands on the target.
    const float pull = Clamp01(settings.displacePull * game->FrameTime());
    for (Slot* slot : game->board.slots) {
        if (!slot) continue;
        const Chip* chip = slot->GetSlotComponent<Chip>();
        const Vec3 centre =
            chip && chip->View() ? chip->View()->LocalPosition() : slot->LocalPositionOfCenter();
        const Vec3 way(current.x - centre.x, current.y - centre.y, 0);
        // Steps along both axes are added, so the reach is a diamond: (0.6, 0.8) is 1.4 away.
        const float distance = std::abs(way.x) + std::abs(way.y);
        if (slot->IsSlotGravitySuspendedByComponent() || distance >= settings.maxDistance) {
            PutAtRest(*slot);
            continue;
        }
        const float share = settings.maxDistance > 0 ? Clamp01(distance / settings.maxDistance) : 0;
        const Vec3 target = Lean(settings, way, share, axis, isNoDrag);
        PullSlot(*slot, target, pull);
        const bool isInLine =
            firstHitSlot && ((axis.x != 0 && slot->position.x == firstHitSlot->position.x) ||
                             (axis.y != 0 && slot->position.y == firstHitSlot->position.y));
        slot->offsetScale =
            isInLine ? engine::Lerp(settings.displaceScale, Vec3(1), Clamp01(settings.scaleCurve.Eval(share)))
                     : Vec3(1);
        // PullSlot() has given the new offset to the spring and to prevOffsetPosition, so a bad
        // one must go before the next pull starts from it.
        Mend(*slot);
    }
}

// ---- the follower

void PlayerInput::UpdateFollower() {
    Track& track = followerMouseParams;
    const auto* finger = NewPress(track);
    if (finger) {
        track.touchId = finger->pointerId;
        if (follower) follower->SetActive(false);
        track.isMouseDown = true;
    }
    if (track.IsUp(*input)) {
        track.isMouseDown = false;
        if (follower) follower->Stop();
    }
    if (!track.isMouseDown || !follower) return;
    follower->object->SetLocalPosition(LocalPositionOf(track));
    if (!finger) return;
    follower->SetActive(true);
    // Cleared after the move, so that no trail is left from where the last finger was.
    follower->Clear();
}

} // namespace ZVMatch3
