#pragma once

#include <algorithm>
#include <cstdint>

#include "engine/math.h"

namespace ZVMatch3 {

class SlotComponent;

// One update of something that falls. Several may follow each other in a step: what arrives early goes on
// with the time left over, but gravity pulls in the first only.
struct MotionUpdateParams {
    int udpateIteration = 0;
    float deltaTime = 0;
};
struct MotionUpdateResult {
    bool wasTraveling = false;
    float leftOverDeltaTime = 0;
};

bool IsSamePlace(engine::Vec3 a, engine::Vec3 b); // but for rounding
// Moves a place towards its end, as fast along either axis. The time left over is what it didn't need.
MotionUpdateResult MoveStraight(engine::Vec3& place, engine::Vec3 end, float speed, float deltaTime);

// The fall from one cell to the next.
class ChipPhysics {
public:
    SlotComponent* chip = nullptr;                                            // what falls
    engine::Vec3 movingFrom{0}, movingTo{0}, velocity{0}, currentPosition{0}; // in the board's space
    bool isActive = false;
    // Of the last movement. A new piece has not moved in the step before.
    float lastMoveTime = -2;
    int64_t lastMoveFrameIndex = -2;

    float Speed() const { return std::max(velocity.x, velocity.y); }
    void SetSpeed(float speed) { velocity.x = velocity.y = speed; }
    // Keeps its speed.
    void StartMove(engine::Vec3 from, engine::Vec3 to, int64_t frameIndex, float currentTime);
    bool IsArrivedToDestination() const;
    MotionUpdateResult OnUpdate(const MotionUpdateParams& updateParams);
};

} // namespace ZVMatch3
