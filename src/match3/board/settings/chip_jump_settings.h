#pragma once

#include "engine/curve.h"
#include "engine/math.h"

namespace ZVMatch3 {

// How a resting piece hops to be noticed. Times are seconds.
struct ChipJumpBehaviourSettings {
    engine::Vec3 startOffset{0}, offset{0};
    bool useStartScale = false;
    engine::Vec3 startScale{1}, scale{0};
    float rotationAngle = 0; // degrees
    float duration = 0;
    engine::Curve animationCurve;
    float delay = 0;
    float delayPerX = 0; // added for each unit to the right

    FIELDS(startOffset, offset, useStartScale, startScale, scale, rotationAngle, duration, animationCurve,
           delay, delayPerX)
};

} // namespace ZVMatch3
