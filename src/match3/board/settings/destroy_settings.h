/*
 * Tuning values for the ways a piece or box goes from the board, with no behaviour of their own.
 * The first five types share a core: a duration with its curve, a starting scale, and an optional
 * hold on gravity that has a length of its own. They differ in what else can be set, such as
 * alpha, light, distance or sorting. The last type describes a wait instead. Match3Settings holds
 * them all by value, two of them twice.
 */
#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "engine/curve.h"
#include "engine/math.h"

// How pieces and boxes vanish. Times are seconds.

namespace ZVMatch3 {

// One type serves both the usual and the rocket section of Match3Settings, so a default changed
// here reaches both.
struct DestroyChipActionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 1;
    // Both ends are 1, so nothing fades until a setting changes one of them.
    float fromAlpha = 1, toAlpha = 1;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0.6f;
    bool useChipAnimation = false;
    float brightness = 1;
    bool useRocketDestroySettings = false; // pieces hit by a rocket have settings of their own

    FIELDS(duration, animationCurve, fromScale, toScale, fromAlpha, toAlpha, holdGravityOnChip,
           holdGravityDuration, lightIntensity, useChipAnimation, brightness, useRocketDestroySettings)
};

// Flying away from an explosion.
struct DestroyChipActionExplosionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    // Only the start can be set: unlike the other animations here, this one has no end scale and
    // no alpha pair.
    float fromScale = 2; // shrinks to nothing
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0.6f;
    bool useParticles = false;
    float distance = 10;
    bool useScaleCurve = false;
    engine::Curve scaleCurve;
    SpriteSortingSettings sorting;

    FIELDS(duration, animationCurve, fromScale, holdGravityOnChip, holdGravityDuration, lightIntensity,
           useParticles, distance, useScaleCurve, scaleCurve, sorting)
};

struct DestroyChipActionGrowSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 0;
    // These defaults end at scale 0 and alpha 0, where those of DestroyChipActionSettings end at 1
    // and 1.
    float fromAlpha = 1, toAlpha = 0;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0.6f;
    SpriteSortingSettings sortingLayer;

    FIELDS(duration, animationCurve, fromScale, toScale, fromAlpha, toAlpha, holdGravityOnChip,
           holdGravityDuration, lightIntensity, sortingLayer)
};

// Leaving the board through an exit.
struct DestroyFromGravityActionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 1;
    float fromAlpha = 1, toAlpha = 1;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    // Starts at 0, where the other piece animations start at 0.6.
    float lightIntensity = 0;
    bool activateParticles = false;

    FIELDS(duration, animationCurve, fromScale, toScale, fromAlpha, toAlpha, holdGravityOnChip,
           holdGravityDuration, lightIntensity, activateParticles)
};

// Has the same defaults as DestroyChipActionSettings, but nothing for light or brightness.
struct DestroyBoxActionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 1;
    float fromAlpha = 1, toAlpha = 1;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;

    FIELDS(duration, animationCurve, fromScale, toScale, fromAlpha, toAlpha, holdGravityOnChip,
           holdGravityDuration)
};

// How long a match that nobody made, or a power-up that was hit, waits before it goes.
struct DestroyMatchingIslandBlinkActionSettings {
    float dulationToHold = 0.2f;
    float durationToHoldMax = 0;
    bool useBlink = false;
    bool changeBrightness = false;
    float brightness = 0;
    engine::Curve brightnessCurve;

    FIELDS(dulationToHold, durationToHoldMax, useBlink, changeBrightness, brightness, brightnessCurve)
};

} // namespace ZVMatch3
