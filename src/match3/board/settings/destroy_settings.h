#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "engine/curve.h"
#include "engine/math.h"

// How pieces and boxes vanish. Times are seconds.

namespace ZVMatch3 {

struct DestroyChipActionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 1;
    float fromAlpha = 1, toAlpha = 1;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0.6f;
    bool useChipAnimation = false;
    float brightness = 1;
    bool useRocketDestroySettings = false; // pieces hit by a rocket have settings of their own

    static void Fields(engine::Fields<DestroyChipActionSettings>& f) {
        f("duration", &DestroyChipActionSettings::duration);
        f("animationCurve", &DestroyChipActionSettings::animationCurve);
        f("fromScale", &DestroyChipActionSettings::fromScale);
        f("toScale", &DestroyChipActionSettings::toScale);
        f("fromAlpha", &DestroyChipActionSettings::fromAlpha);
        f("toAlpha", &DestroyChipActionSettings::toAlpha);
        f("holdGravityOnChip", &DestroyChipActionSettings::holdGravityOnChip);
        f("holdGravityDuration", &DestroyChipActionSettings::holdGravityDuration);
        f("lightIntensity", &DestroyChipActionSettings::lightIntensity);
        f("useChipAnimation", &DestroyChipActionSettings::useChipAnimation);
        f("brightness", &DestroyChipActionSettings::brightness);
        f("useRocketDestroySettings", &DestroyChipActionSettings::useRocketDestroySettings);
    }
};

// Flying away from an explosion.
struct DestroyChipActionExplosionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2; // shrinks to nothing
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0.6f;
    bool useParticles = false;
    float distance = 10;
    bool useScaleCurve = false;
    engine::Curve scaleCurve;
    SpriteSortingSettings sorting;

    static void Fields(engine::Fields<DestroyChipActionExplosionSettings>& f) {
        f("duration", &DestroyChipActionExplosionSettings::duration);
        f("animationCurve", &DestroyChipActionExplosionSettings::animationCurve);
        f("fromScale", &DestroyChipActionExplosionSettings::fromScale);
        f("holdGravityOnChip", &DestroyChipActionExplosionSettings::holdGravityOnChip);
        f("holdGravityDuration", &DestroyChipActionExplosionSettings::holdGravityDuration);
        f("lightIntensity", &DestroyChipActionExplosionSettings::lightIntensity);
        f("useParticles", &DestroyChipActionExplosionSettings::useParticles);
        f("distance", &DestroyChipActionExplosionSettings::distance);
        f("useScaleCurve", &DestroyChipActionExplosionSettings::useScaleCurve);
        f("scaleCurve", &DestroyChipActionExplosionSettings::scaleCurve);
        f("sorting", &DestroyChipActionExplosionSettings::sorting);
    }
};

struct DestroyChipActionGrowSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 0;
    float fromAlpha = 1, toAlpha = 0;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0.6f;
    SpriteSortingSettings sortingLayer;

    static void Fields(engine::Fields<DestroyChipActionGrowSettings>& f) {
        f("duration", &DestroyChipActionGrowSettings::duration);
        f("animationCurve", &DestroyChipActionGrowSettings::animationCurve);
        f("fromScale", &DestroyChipActionGrowSettings::fromScale);
        f("toScale", &DestroyChipActionGrowSettings::toScale);
        f("fromAlpha", &DestroyChipActionGrowSettings::fromAlpha);
        f("toAlpha", &DestroyChipActionGrowSettings::toAlpha);
        f("holdGravityOnChip", &DestroyChipActionGrowSettings::holdGravityOnChip);
        f("holdGravityDuration", &DestroyChipActionGrowSettings::holdGravityDuration);
        f("lightIntensity", &DestroyChipActionGrowSettings::lightIntensity);
        f("sortingLayer", &DestroyChipActionGrowSettings::sortingLayer);
    }
};

// Leaving the board through an exit.
struct DestroyFromGravityActionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 1;
    float fromAlpha = 1, toAlpha = 1;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;
    float lightIntensity = 0;
    bool activateParticles = false;

    static void Fields(engine::Fields<DestroyFromGravityActionSettings>& f) {
        f("duration", &DestroyFromGravityActionSettings::duration);
        f("animationCurve", &DestroyFromGravityActionSettings::animationCurve);
        f("fromScale", &DestroyFromGravityActionSettings::fromScale);
        f("toScale", &DestroyFromGravityActionSettings::toScale);
        f("fromAlpha", &DestroyFromGravityActionSettings::fromAlpha);
        f("toAlpha", &DestroyFromGravityActionSettings::toAlpha);
        f("holdGravityOnChip", &DestroyFromGravityActionSettings::holdGravityOnChip);
        f("holdGravityDuration", &DestroyFromGravityActionSettings::holdGravityDuration);
        f("lightIntensity", &DestroyFromGravityActionSettings::lightIntensity);
        f("activateParticles", &DestroyFromGravityActionSettings::activateParticles);
    }
};

struct DestroyBoxActionSettings {
    float duration = 0;
    engine::Curve animationCurve;
    float fromScale = 2, toScale = 1;
    float fromAlpha = 1, toAlpha = 1;
    bool holdGravityOnChip = false;
    float holdGravityDuration = 0;

    static void Fields(engine::Fields<DestroyBoxActionSettings>& f) {
        f("duration", &DestroyBoxActionSettings::duration);
        f("animationCurve", &DestroyBoxActionSettings::animationCurve);
        f("fromScale", &DestroyBoxActionSettings::fromScale);
        f("toScale", &DestroyBoxActionSettings::toScale);
        f("fromAlpha", &DestroyBoxActionSettings::fromAlpha);
        f("toAlpha", &DestroyBoxActionSettings::toAlpha);
        f("holdGravityOnChip", &DestroyBoxActionSettings::holdGravityOnChip);
        f("holdGravityDuration", &DestroyBoxActionSettings::holdGravityDuration);
    }
};

// How long a match that nobody made, or a power-up that was hit, waits before it goes.
struct DestroyMatchingIslandBlinkActionSettings {
    float dulationToHold = 0.2f;
    float durationToHoldMax = 0;
    bool useBlink = false;
    bool changeBrightness = false;
    float brightness = 0;
    engine::Curve brightnessCurve;

    static void Fields(engine::Fields<DestroyMatchingIslandBlinkActionSettings>& f) {
        f("dulationToHold", &DestroyMatchingIslandBlinkActionSettings::dulationToHold);
        f("durationToHoldMax", &DestroyMatchingIslandBlinkActionSettings::durationToHoldMax);
        f("useBlink", &DestroyMatchingIslandBlinkActionSettings::useBlink);
        f("changeBrightness", &DestroyMatchingIslandBlinkActionSettings::changeBrightness);
        f("brightness", &DestroyMatchingIslandBlinkActionSettings::brightness);
        f("brightnessCurve", &DestroyMatchingIslandBlinkActionSettings::brightnessCurve);
    }
};

} // namespace ZVMatch3
