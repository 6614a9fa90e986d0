#pragma once

#include "engine/curve.h"

namespace ZVMatch3 {

// How the hand of a lesson comes and goes from one place to another. Times are seconds.
struct TutorialHandSettings {
    float scaleHandFrom = 2, scaleHandTo = 1, alphaHandFrom = 0, alphaHandTo = 1;
    float scaleInDuration = 0.5f;
    engine::Curve scaleInCurve;
    float delayAfterScale = 0;
    float moveDuration = 2;
    engine::Curve moveCurve;
    float waitOnDestination = 0;
    float fromAlphaMove = 1, toAlphaMove = 1;

    FIELDS(scaleHandFrom, scaleHandTo, alphaHandFrom, alphaHandTo, scaleInDuration, scaleInCurve,
           delayAfterScale, moveDuration, moveCurve, waitOnDestination, fromAlphaMove, toAlphaMove)
};

} // namespace ZVMatch3
