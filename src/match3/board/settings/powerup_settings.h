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

    static void Fields(engine::Fields<CreatePowerupActionSettings>& f) {
        f("useParticles", &CreatePowerupActionSettings::useParticles);
        f("chipStartScale", &CreatePowerupActionSettings::chipStartScale);
        f("chipEndScale", &CreatePowerupActionSettings::chipEndScale);
        f("chipStartAlpha", &CreatePowerupActionSettings::chipStartAlpha);
        f("chipEndAlpha", &CreatePowerupActionSettings::chipEndAlpha);
        f("durationForChip", &CreatePowerupActionSettings::durationForChip);
        f("positionCurve", &CreatePowerupActionSettings::positionCurve);
        f("lightIntensity", &CreatePowerupActionSettings::lightIntensity);
        f("lightDuration", &CreatePowerupActionSettings::lightDuration);
        f("durationForGoalMin", &CreatePowerupActionSettings::durationForGoalMin);
        f("durationForGoalMax", &CreatePowerupActionSettings::durationForGoalMax);
        f("goalDelay", &CreatePowerupActionSettings::goalDelay);
        f("skipScale", &CreatePowerupActionSettings::skipScale);
        f("delayForPowerup", &CreatePowerupActionSettings::delayForPowerup);
        f("durationForPowerup", &CreatePowerupActionSettings::durationForPowerup);
        f("powerupCurve", &CreatePowerupActionSettings::powerupCurve);
        f("startScale", &CreatePowerupActionSettings::startScale);
        f("startAlpha", &CreatePowerupActionSettings::startAlpha);
        f("lightRadius", &CreatePowerupActionSettings::lightRadius);
        f("powerupLigtIntensity", &CreatePowerupActionSettings::powerupLigtIntensity);
        f("additionalKeepLock", &CreatePowerupActionSettings::additionalKeepLock);
        f("holdGravityDuration", &CreatePowerupActionSettings::holdGravityDuration);
    }
};

// At the start, or bought during play.
struct PlacePowerupActionSettings {
    float delayBetweenPowerups = 0.5f;
    float durationForPowerup = 1;
    engine::Curve powerupCurve;
    float startScale = 2, startAlpha = 0;
    float normalizedTimeForParticles = 0;

    static void Fields(engine::Fields<PlacePowerupActionSettings>& f) {
        f("delayBetweenPowerups", &PlacePowerupActionSettings::delayBetweenPowerups);
        f("durationForPowerup", &PlacePowerupActionSettings::durationForPowerup);
        f("powerupCurve", &PlacePowerupActionSettings::powerupCurve);
        f("startScale", &PlacePowerupActionSettings::startScale);
        f("startAlpha", &PlacePowerupActionSettings::startAlpha);
        f("normalizedTimeForParticles", &PlacePowerupActionSettings::normalizedTimeForParticles);
    }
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

    static void Fields(engine::Fields<AnimateCarryPieceSettings>& f) {
        f("sortingLayer", &AnimateCarryPieceSettings::sortingLayer);
        f("sortingLayerFly", &AnimateCarryPieceSettings::sortingLayerFly);
        f("travelDuration", &AnimateCarryPieceSettings::travelDuration);
        f("travelCurve", &AnimateCarryPieceSettings::travelCurve);
        f("startScale", &AnimateCarryPieceSettings::startScale);
        f("scaleUpScale", &AnimateCarryPieceSettings::scaleUpScale);
        f("scaleUpDuration", &AnimateCarryPieceSettings::scaleUpDuration);
        f("scaleUpCurve", &AnimateCarryPieceSettings::scaleUpCurve);
        f("rotationCurve", &AnimateCarryPieceSettings::rotationCurve);
        f("bombDuration", &AnimateCarryPieceSettings::bombDuration);
        f("bombCurve", &AnimateCarryPieceSettings::bombCurve);
        f("distanceWithMagicHat", &AnimateCarryPieceSettings::distanceWithMagicHat);
    }
};

} // namespace ZVMatch3
