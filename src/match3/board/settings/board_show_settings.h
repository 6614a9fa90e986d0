#pragma once

#include "engine/curve.h"
#include "engine/math.h"

// How whole boards come and go. Times are seconds.

namespace ZVMatch3 {

struct WinScreenBoardInAnimation {
    float duration = 0;
    engine::Vec3 offset{0}, scale{1};
    engine::Curve curve;

    static void Fields(engine::Fields<WinScreenBoardInAnimation>& f) {
        f("duration", &WinScreenBoardInAnimation::duration);
        f("offset", &WinScreenBoardInAnimation::offset);
        f("scale", &WinScreenBoardInAnimation::scale);
        f("curve", &WinScreenBoardInAnimation::curve);
    }
};

struct WinScreenBoardOutAnimation {
    float duration = 0;
    engine::Vec3 offset{0}, scale{1};
    engine::Curve outCurve;

    static void Fields(engine::Fields<WinScreenBoardOutAnimation>& f) {
        f("duration", &WinScreenBoardOutAnimation::duration);
        f("offset", &WinScreenBoardOutAnimation::offset);
        f("scale", &WinScreenBoardOutAnimation::scale);
        f("outCurve", &WinScreenBoardOutAnimation::outCurve);
    }
};

// The way along the boards of a stage.
struct MultiLevelAnimationSettings {
    float durationPerScreen = 0;
    engine::Curve moveAnimationCurve;
    float initialDelay = 0;

    static void Fields(engine::Fields<MultiLevelAnimationSettings>& f) {
        f("durationPerScreen", &MultiLevelAnimationSettings::durationPerScreen);
        f("moveAnimationCurve", &MultiLevelAnimationSettings::moveAnimationCurve);
        f("initialDelay", &MultiLevelAnimationSettings::initialDelay);
    }
};

} // namespace ZVMatch3
