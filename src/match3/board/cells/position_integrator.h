#pragma once

#include "engine/math.h"

namespace ZVMatch3 {

// A spring towards zero, in fixed steps of 1/60 s: it brings the pieces of a cell back after a push.
struct PositionIntegrator {
    engine::Vec3 currentPosition{0}, prevPosition{0}, acceleration{0};
    float time = 0;

    void Update(float deltaTime, float dampingFactor, float stiffness);
    void SetPosition(engine::Vec3 position) { currentPosition = prevPosition = position; }
    void ResetAcceleration() { acceleration = engine::Vec3(0); }
};

} // namespace ZVMatch3
