#pragma once

#include "engine/curve.h"
#include "engine/math.h"

// How whole boards come and go. Times are seconds.

namespace ZVMatch3 {

struct WinScreenBoardInAnimation {
    float duration = 0;
    engine::Vec3 offset{0}, scale{1};
    engine::Curve curve;

    FIELDS(duration, offset, scale, curve)
};

struct WinScreenBoardOutAnimation {
    float duration = 0;
    engine::Vec3 offset{0}, scale{1};
    engine::Curve outCurve;

    FIELDS(duration, offset, scale, outCurve)
};

// The way along the boards of a stage.
struct MultiLevelAnimationSettings {
    float durationPerScreen = 0;
    engine::Curve moveAnimationCurve;
    float initialDelay = 0;

    FIELDS(durationPerScreen, moveAnimationCurve, initialDelay)
};

} // namespace ZVMatch3
