#pragma once

#include "core/basics/float_range.h"
#include "match3/board/settings/general_settings.h"

// What power-ups do when they go off. Times are seconds. Lights go from their minimum at the centre to their
// maximum at maxLightDistance.

namespace ZVMatch3 {

struct ExplosionActionSettings {
    float delay = 0.1f; // between rings
    FloatRange lightIntensityRange{1.5f, 1};
    float lightDuration = 1;
    float maxLightDistance = 3;
    float shockWaveOffset = 0.02f, shockWaveOffsetR1 = 0.01f; // of the first two rings outside
    bool useSecondaryDelay = false;
    float secondaryDelay = 0; // in place of delay, after the first ring
    bool useCameraShake = false;

    FIELDS(delay, lightIntensityRange, lightDuration, maxLightDistance, shockWaveOffset, shockWaveOffsetR1,
           useSecondaryDelay, secondaryDelay, useCameraShake)
};

struct CrossExplosionActionSettings {
    float delay = 0.1f;
    FloatRange lightIntensityRange{1.5f, 1};
    float maxLightDistance = 3;
    float lockReleaseDelay = 0;
    float shockWaveOffset = 0.05f;

    FIELDS(delay, lightIntensityRange, maxLightDistance, lockReleaseDelay, shockWaveOffset)
};

struct FlyRocketPieceActionSettings {
    FloatRange speedRange; // cells a second, at the start and at full acceleration
    FloatRange accelerationTime;
    engine::Curve velocityChangeCurve;
    float timeScale = 1;
    FloatRange lightIntensityRange{1.5f, 0.75f};
    float maxLightDistance = 6;
    float lightDuration = 1;
    engine::Vec3 scaleMin{1}, scaleMax{1}; // slow and fast
    float initialDisplace = 0;
    float initialDelay = 0;
    float additionalTimeToKeepLock = 0;
    float keepParticlesFor = 2;
    int slotsOutside = 5; // flies so many cells beyond the board
    float shockWaveOffset = 0.02f;
    float timeAheadDestroy = 0;
    bool putBoltOnLastSlot = false;
    float boltDelay = 0;
    bool keepBaltsDistance = false; // bolts stay as they are until it has passed
    float minBoltDuration = 0;
    bool useCameraShake = false;
    CameraShakeSettings cameraShake;

    FIELDS(speedRange, accelerationTime, velocityChangeCurve, timeScale, lightIntensityRange,
           maxLightDistance, lightDuration, scaleMin, scaleMax, initialDisplace, initialDelay,
           additionalTimeToKeepLock, keepParticlesFor, slotsOutside, shockWaveOffset, timeAheadDestroy,
           putBoltOnLastSlot, boltDelay, keepBaltsDistance, minBoltDuration, useCameraShake, cameraShake)
};

struct FlyCrossRocketActionSettings {
    float delayBetweenRowsAndColumns = 0.3f;
    float delayForDistance = 0.05f; // for each cell from the centre

    FIELDS(delayBetweenRowsAndColumns, delayForDistance)
};

struct DiscoBallDestroyActionSettings {
    FloatRange amplitudeRange;
    float angleSpeed = 0;
    float delayBetweenAffectedSlots = 0.2f;
    float initialShakeTime = 0.5f, shakeTimeForSlot = 0.5f;
    float minTotalDuration = 2;
    float touchSlotLightIntensity = 0.6f;
    float shockWaveOffset = 0.2f;
    bool useCameraShake = false;
    CameraShakeSettings cameraShake;

    FIELDS(amplitudeRange, angleSpeed, delayBetweenAffectedSlots, initialShakeTime, shakeTimeForSlot,
           minTotalDuration, touchSlotLightIntensity, shockWaveOffset, useCameraShake, cameraShake)
};

} // namespace ZVMatch3
