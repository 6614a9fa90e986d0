#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "engine/curve.h"

// How power-ups come to the board. Times are seconds.

namespace ZVMatch3 {

// From a match: its pieces fly together, and the power-up grows in.
struct CreatePowerupActionSettings {
    bool useParticles = false;
    float chipStartScale = 0, chipEndScale = 0;
    float chipStartAlpha = 0, chipEndAlpha = 0;
    float durationForChip = 0;
    engine::Curve positionCurve;
    float lightIntensity = 0.4f, lightDuration = 1; // on the match
    float durationForGoalMin = 0, durationForGoalMax = 1;
    float goalDelay = 0.1f; // between goal pieces that leave
    bool skipScale = false;
    float delayForPowerup = 0, durationForPowerup = 0;
    engine::Curve powerupCurve;
    float startScale = 2, startAlpha = 0.5f;
    int lightRadius = 1;
    float powerupLigtIntensity = 1;
    float additionalKeepLock = 0.3f;
    float holdGravityDuration = 0.4f;

    FIELDS(useParticles, chipStartScale, chipEndScale, chipStartAlpha, chipEndAlpha, durationForChip,
           positionCurve, lightIntensity, lightDuration, durationForGoalMin, durationForGoalMax, goalDelay,
           skipScale, delayForPowerup, durationForPowerup, powerupCurve, startScale, startAlpha, lightRadius,
           powerupLigtIntensity, additionalKeepLock, holdGravityDuration)
};

// At the start, or bought during play.
struct PlacePowerupActionSettings {
    float delayBetweenPowerups = 0.5f;
    float durationForPowerup = 1;
    engine::Curve powerupCurve;
    float startScale = 2, startAlpha = 0;
    float normalizedTimeForParticles = 0;

    FIELDS(delayBetweenPowerups, durationForPowerup, powerupCurve, startScale, startAlpha,
           normalizedTimeForParticles)
};

// Carried to its cell from elsewhere: it rises, grows and flies.
struct AnimateCarryPieceSettings {
    SpriteSortingSettings sortingLayer, sortingLayerFly;
    float travelDuration = 1;
    engine::Curve travelCurve;
    float startScale = 0.5f, scaleUpScale = 1;
    float scaleUpDuration = 1;
    engine::Curve scaleUpCurve, rotationCurve;
    float bombDuration = 0;
    engine::Curve bombCurve;
    float distanceWithMagicHat = 0; // upwards

    FIELDS(sortingLayer, sortingLayerFly, travelDuration, travelCurve, startScale, scaleUpScale,
           scaleUpDuration, scaleUpCurve, rotationCurve, bombDuration, bombCurve, distanceWithMagicHat)
};

} // namespace ZVMatch3
