#include "match3/board/pieces/chip_physics.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

void ChipPhysics::StartMove(engine::Vec3 from, engine::Vec3 to, int64_t frameIndex, float currentTime) {
    movingFrom = currentPosition = from;
    movingTo = to;
    isActive = true;
    lastMoveFrameIndex = frameIndex;
    lastMoveTime = currentTime;
}

bool ChipPhysics::IsArrivedToDestination() const {
    const engine::Vec3 way = movingTo - currentPosition;
    return glm::dot(way, way) < 1e-10f;
}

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
        if (currentPosition.x != movingTo.x) velocity.x += gained;
        if (currentPosition.y != movingTo.y) velocity.y += gained;
    }
    const float speed = std::min(settings.maxVelocity, Speed());
    const float step = deltaTime * speed;
    const float left =
        std::max(std::abs(movingTo.x - currentPosition.x), std::abs(movingTo.y - currentPosition.y));
    currentPosition = {engine::MoveTowards(currentPosition.x, movingTo.x, step),
                       engine::MoveTowards(currentPosition.y, movingTo.y, step), movingTo.z};
    if (IsArrivedToDestination()) isActive = false;
    if (chip->View()) chip->View()->SetLocalPosition(currentPosition);
    return {true, step > left ? deltaTime - left / speed : 0};
}

} // namespace ZVMatch3
