#pragma once

#include "engine/curve.h"
#include "engine/math.h"

// How the board answers a finger, before the move is made. Times are seconds.

namespace ZVMatch3 {

struct PlayerInputSettings {
    float maxDistance = 1;                        // cells so near to the finger are displaced
    float maxDistanceCurrentPos = 1;              // how far the followed point may leave the press
    float maxDisplaceFwd = 1, maxDisplaceBck = 1; // pull on cells ahead of the finger and behind it
    float noDragFactor = 1;                       // on the push, before it is a drag
    float maxOffsetVelocity = 0.2f;
    float velocityDisplaceFwd = 0, velocityDisplaceBck = 0;         // push along the drag
    engine::Vec3 displaceScale{0};                                  // next to the finger
    engine::Curve displaceCurve, velocityDisplaceCurve, scaleCurve; // fall-off with the distance
    float stiffness = 1, dampingFactor = 1;                         // of the spring back
    float displacePull = 0.9f;
    bool enableBouncyMode = true;
    bool inputLineMode = false;
    bool switchImmediateIfPossible = false;
    bool useMouse1ForBouncy = false;
    bool disableLightingInAffectors = false, disableBombLighting = false;
    bool useSimpleLineBolts = false;

    FIELDS(maxDistance, maxDistanceCurrentPos, maxDisplaceFwd, maxDisplaceBck, noDragFactor,
           maxOffsetVelocity, velocityDisplaceFwd, velocityDisplaceBck, displaceScale, displaceCurve,
           velocityDisplaceCurve, scaleCurve, stiffness, dampingFactor, displacePull, enableBouncyMode,
           inputLineMode, switchImmediateIfPossible, useMouse1ForBouncy, disableLightingInAffectors,
           disableBombLighting, useSimpleLineBolts)
};

// A swipe that matches, and matches that nobody made.
struct SwipeAffectorSettings {
    float upScale = 1.2f, createPowerupScale = 1;
    float pullOffset = 0; // towards the power-up that comes
    bool offsetTillMoveEnd = false;
    float moveDuration = 0.1f;
    engine::Curve moveCurve;
    float brightness = 1;
    float angleSpeed = 100, phaseOffsetMult = 1, amplitude = 0.05f; // of the shaking
    bool ignoreBoltsWithoutPowerup = false;
    float minAffectorDuration = 0.5f, minAffectorDurationPowerup = 0.5f, minAffectorDurationMix = 0.5f;
    bool hasMaxAffectorDuration = false;
    float maxMaxAffectorDuration = 0.1f;
    bool autoMatchesProduceLighting = false;
    bool useAutoMatchDuration = false;
    float autoMatchDuration = 0.5f;

    FIELDS(upScale, createPowerupScale, pullOffset, offsetTillMoveEnd, moveDuration, moveCurve, brightness,
           angleSpeed, phaseOffsetMult, amplitude, ignoreBoltsWithoutPowerup, minAffectorDuration,
           minAffectorDurationPowerup, minAffectorDurationMix, hasMaxAffectorDuration, maxMaxAffectorDuration,
           autoMatchesProduceLighting, useAutoMatchDuration, autoMatchDuration)
};

// The cells that a power-up under the finger would hit.
struct PowerupAffectorSettings {
    float minAffectorDuration = 0.25f;
    float outDuration = 0.1f; // until the bolts have reached their cells
    float angleSpeed = 100, phaseOffsetMult = 1, amplitude = 0.05f;

    FIELDS(minAffectorDuration, outDuration, angleSpeed, phaseOffsetMult, amplitude)
};

struct DiscoBallAffectorSettings {
    float displacePull = 10;
    float angleSpeed = 100, phaseOffsetMult = 1, amplitude = 0.05f;
    float lightIntensity = 0, timeToFullIntensity = 0;
    engine::Curve intensityCurve;
    float durationToGetClose = 0.2f;
    float maxScale = 1.1f;
    float normalizedClosePosition = 0.5f; // how much of the way the partner comes
    float outDuration = 0.2f;
    float minDuration = 0.75f;
    float delayTime = 0.5f; // between the first bolt and the last
    float activationDelay = 0.05f;

    FIELDS(displacePull, angleSpeed, phaseOffsetMult, amplitude, lightIntensity, timeToFullIntensity,
           intensityCurve, durationToGetClose, maxScale, normalizedClosePosition, outDuration, minDuration,
           delayTime, activationDelay)
};

// Two power-ups that are dragged together.
struct CombineChipAffectorsSettings {
    float durationToGetClose = 0.2f;
    float maxScale = 1.2f;
    float normalizedClosePosition = 0.5f;

    FIELDS(durationToGetClose, maxScale, normalizedClosePosition)
};

} // namespace ZVMatch3
