#pragma once

#include "match3/board/settings/general_settings.h"
#include "match3/board/settings/intensity_change.h"

namespace ZVMatch3 {

// A missile climbs while it flies around a big circle, then around a small one, and comes down straight to
// its target. Times are seconds. t, from 0 to 1, is drawn for each flight and varies its way.
struct SeekingMissileActionSettings {
    // What is added to the speed in each 60th of a second of a phase.
    struct CurveParameters {
        engine::Curve curve;
        FloatRange range;
        float duration = 0;

        FIELDS(curve, range, duration)
    };

    float bigRadiusNormalized = 0; // in cells
    float radiusRatio = 0;         // of the small circle to the big one
    FloatRange altutudeScale{1, 1.5f};
    float maxAltitude = 1, timeToMaxAltitude = 0.25f;
    float keepParticlesFor = 2;
    FloatRange bigExitDistanceRange, smallExitDistanceRange; // parts of a full turn, by t and by 1 - t
    CurveParameters bigCircleAccelerationCurve, smallCircleAccelerationCurve, lineAccelerationCurve;
    bool overrideStartPosition = false;
    engine::Vec3 startPosition{0};
    bool overrideEndPosition = false;
    engine::Vec3 endPosition{0};
    bool overrideBigAngle = false;
    int bigAngle = 0;
    bool overrideT = false;
    float t = 0;
    IntensityChange lightIntensityChange; // on the target at take-off
    float hitLightIntensity = 0;
    float shockWaveOffset = 0.2f, shockWaveOffsetR1 = 0.1f;
    bool useCameraShakeOnLand = false;
    CameraShakeSettings cameraShake;
    bool useCameraShakeOnTakeOff = false;
    CameraShakeSettings takeOffCameraShake;

    FIELDS(bigRadiusNormalized, radiusRatio, altutudeScale, maxAltitude, timeToMaxAltitude, keepParticlesFor,
           bigExitDistanceRange, smallExitDistanceRange, bigCircleAccelerationCurve,
           smallCircleAccelerationCurve, lineAccelerationCurve, overrideStartPosition, startPosition,
           overrideEndPosition, endPosition, overrideBigAngle, bigAngle, overrideT, t, lightIntensityChange,
           hitLightIntensity, shockWaveOffset, shockWaveOffsetR1, useCameraShakeOnLand, cameraShake,
           useCameraShakeOnTakeOff, takeOffCameraShake)
};

struct ComboSeekingMissileActionSettings {
    float delay = 0.4f; // between launches

    FIELDS(delay)
};

} // namespace ZVMatch3
