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

    static void Fields(engine::Fields<TutorialHandSettings>& f) {
        f("scaleHandFrom", &TutorialHandSettings::scaleHandFrom);
        f("scaleHandTo", &TutorialHandSettings::scaleHandTo);
        f("alphaHandFrom", &TutorialHandSettings::alphaHandFrom);
        f("alphaHandTo", &TutorialHandSettings::alphaHandTo);
        f("scaleInDuration", &TutorialHandSettings::scaleInDuration);
        f("scaleInCurve", &TutorialHandSettings::scaleInCurve);
        f("delayAfterScale", &TutorialHandSettings::delayAfterScale);
        f("moveDuration", &TutorialHandSettings::moveDuration);
        f("moveCurve", &TutorialHandSettings::moveCurve);
        f("waitOnDestination", &TutorialHandSettings::waitOnDestination);
        f("fromAlphaMove", &TutorialHandSettings::fromAlphaMove);
        f("toAlphaMove", &TutorialHandSettings::toAlphaMove);
    }
};

} // namespace ZVMatch3
