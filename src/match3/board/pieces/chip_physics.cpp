/*
 * Carries one piece in a straight line between two cell centres. StartMove sets both ends and
 * marks the move active; OnUpdate then raises the speed, steps with MoveStraight and clears
 * isActive on arrival. Time that the step didn't need goes back to the caller, which can spend it
 * on a following move.
 */
#include "match3/board/pieces/chip_physics.h"

#include <algorithm>
#include <cmath>

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

bool IsSamePlace(engine::Vec3 a, engine::Vec3 b) {
    const engine::Vec3 way = b - a;
    // The length is squared, so places less than 0.00001 apart count as the same.
    return glm::dot(way, way) < 1e-10f;
}

MotionUpdateResult MoveStraight(engine::Vec3& place, engine::Vec3 end, float speed, float deltaTime) {
    const float step = deltaTime * speed;
    // Both axes step alike, so the longer one decides when it arrives. With distance 1, speed 4
    // and deltaTime 0.3 the step is 1.2; the way takes 0.25 and 0.05 is left. At speed 0 the step
    // can't exceed the distance, so nothing is divided by zero.
    const float distance = std::max(std::abs(end.x - place.x), std::abs(end.y - place.y));
    place = {engine::MoveTowards(place.x, end.x, step), engine::MoveTowards(place.y, end.y, step), end.z};
    return {true, step > distance ? deltaTime - distance / speed : 0};
}

void ChipPhysics::StartMove(engine::Vec3 from, engine::Vec3 to, int64_t frameIndex, float currentTime) {
    movingFrom = currentPosition = from;
    movingTo = to;
    isActive = true;
    lastMoveFrameIndex = frameIndex;
    lastMoveTime = currentTime;
}

bool ChipPhysics::IsArrivedToDestination() const { return IsSamePlace(currentPosition, movingTo); }

MotionUpdateResult ChipPhysics::OnUpdate(const MotionUpdateParams& updateParams) {
    if (!isActive || !chip->slot) return {};
    if (IsArrivedToDestination()) { // a move to where it stood
        isActive = false;
        return {};
    }
    const Slot& slot = *chip->slot;
    const GravitySettings& settings = slot.game.Settings().gravitySettings;
    const float deltaTime = updateParams.deltaTime;
    lastMoveTime = slot.game.board.currentTime;
    lastMoveFrameIndex = slot.game.board.currentFrameIndex;

    const float height = slot.NormalizedPositionWithinBoard().y;
    const float leastSpeed = settings.minVelocityRange.Lerp(height);
    velocity.x = std::max(velocity.x, leastSpeed);
    velocity.y = std::max(velocity.y, leastSpeed);
    if (updateParams.udpateIteration == 0) {
        const float gained = deltaTime * settings.gravityRange.Lerp(height);
        // Only an axis with way left gains speed; Speed() then takes the faster of the two for
        // both.
        if (currentPosition.x != movingTo.x) velocity.x += gained;
        if (currentPosition.y != movingTo.y) velocity.y += gained;
    }
    // The cap limits this step only; velocity itself keeps what it has gained.
    const MotionUpdateResult moved =
        MoveStraight(currentPosition, movingTo, std::min(settings.maxVelocity, Speed()), deltaTime);
    if (IsArrivedToDestination()) isActive = false;
    if (chip->View()) chip->View()->SetLocalPosition(currentPosition);
    return moved;
}

} // namespace ZVMatch3
