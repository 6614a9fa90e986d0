#pragma once

#include <vector>

#include "core/player/item_color.h"
#include "core/scenes/sprite_sorting_settings.h"
#include "engine/curve.h"
#include "engine/math.h"

// How what was collected leaves the board. Times are seconds.

namespace ZVMatch3 {

// A goal piece or a coin: it is pushed away by what hit it, grows, and flies.
struct CollectGoalActionSettings {
    bool useParticlesForChip = false;
    SpriteSortingSettings sortingLayer, sortingLayerFly;
    float timeToLockSlot = 0.2f;
    float travelDuration = 1; // without a speed
    float travelSpeed = 0;
    engine::Curve travelCurve;
    float scaleUpScale = 1;
    bool useSmallEndScale = false;
    float smallEndScale = 0, smallScale = 0;
    float scaleUpDuration = 1;
    engine::Curve scaleUpCurve;
    float distanceWithSwap = 0, distanceWithBomb = 0, distanceWithMagicHat = 0;
    engine::Curve bombCurve;
    float bombDuration = 0;
    float orthoDistance = 0; // how far the flight bulges
    engine::Curve orthoCurve;
    bool useScaleCurve = false;
    engine::Curve scaleCurve;

    FIELDS(useParticlesForChip, sortingLayer, sortingLayerFly, timeToLockSlot, travelDuration, travelSpeed,
           travelCurve, scaleUpScale, useSmallEndScale, smallEndScale, smallScale, scaleUpDuration,
           scaleUpCurve, distanceWithSwap, distanceWithBomb, distanceWithMagicHat, bombCurve, bombDuration,
           orthoDistance, orthoCurve, useScaleCurve, scaleCurve)
};

// The points that pop up.
struct CollectPointsActionSettings {
    struct ColorForItemColor {
        ItemColor itemColor = ItemColor::Red;
        engine::Color color{0, 0, 0, 0};

        FIELDS(itemColor, color)
    };

    bool enabled = false;
    bool enableForPowerupCreate = false, enableForPowerupBlow = false, enableForGoals = false;
    int blockerCount = 30, count = 60, powerupCount = 100; // points of one
    float fadeFrom = 0, fadeTo = 0;
    float scaleFrom = 0, scaleTo = 0;
    float scaleToEnd = 0; // in place of scaleTo for the last of maxMatches
    float scaleToBlocker = 0;
    int maxMatches = 0;
    engine::Curve scaleCurve;
    float appearDuration = 0;
    engine::Vec3 travelOffset{0};
    float travelDuration = 0;
    engine::Curve travelFadeCurve;
    float finalAlpha = 0;
    std::vector<ColorForItemColor> itemColors;

    engine::Color GetColor(ItemColor itemColor) const; // white for those not listed

    FIELDS(enabled, enableForPowerupCreate, enableForPowerupBlow, enableForGoals, blockerCount, count,
           powerupCount, fadeFrom, fadeTo, scaleFrom, scaleTo, scaleToEnd, scaleToBlocker, maxMatches,
           scaleCurve, appearDuration, travelOffset, travelDuration, travelFadeCurve, finalAlpha, itemColors)
};

// A picture that was dug out.
struct CollectBurriedElementActionSettings {
    SpriteSortingSettings sortingLayer, sortingLayerFly;
    float travelDuration = 1; // without a speed
    float additionalParticlesDuration = 0.5f;
    float travelSpeed = 0;
    float maxTime = 10, minTime = 0; // of a flight with a speed
    engine::Curve travelCurve;
    float scaleUpScale = 1, scaleUpScalEndRange = 1; // drawn between them
    float scaleUpDuration = 1;
    engine::Curve scaleUpCurve, rotationCurve;
    float timeToLockSlot = 0;
    float rotationAngle = 0;                          // degrees, at the end of the flight
    float scaleUpAngle = 0, scaleUpAngleRangeEnd = 0; // drawn between them
    engine::Curve bombCurve;
    float distance = 0; // it is pushed away
    bool useColor = false;
    engine::Color color{0, 0, 0, 0};
    float brightness = 0;
    float ortoDistance = 0; // how far the flight bulges
    engine::Curve ortoCurve;
    bool useTravelScaleCurve = false;
    engine::Curve travelScaleCurve;
    bool useJump = false; // before the flight
    float jumpDuration = 0;
    engine::Vec3 jumpOffset{0};
    engine::Curve jumpTravelCurve;
    float angleSpeed = 0;                 // degrees a second, with a jump
    float jumpScale1 = 0, jumpScale2 = 0; // at the end of the jump, and of the flight after it
    engine::Curve jumpScale1Curve, jumpScale2Curve;

    FIELDS(sortingLayer, sortingLayerFly, travelDuration, additionalParticlesDuration, travelSpeed, maxTime,
           minTime, travelCurve, scaleUpScale, scaleUpScalEndRange, scaleUpDuration, scaleUpCurve,
           rotationCurve, timeToLockSlot, rotationAngle, scaleUpAngle, scaleUpAngleRangeEnd, bombCurve,
           distance, useColor, color, brightness, ortoDistance, ortoCurve, useTravelScaleCurve,
           travelScaleCurve, useJump, jumpDuration, jumpOffset, jumpTravelCurve, angleSpeed, jumpScale1,
           jumpScale2, jumpScale1Curve, jumpScale2Curve)
};

} // namespace ZVMatch3
