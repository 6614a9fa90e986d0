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

    static void Fields(engine::Fields<CollectGoalActionSettings>& f) {
        f("useParticlesForChip", &CollectGoalActionSettings::useParticlesForChip);
        f("sortingLayer", &CollectGoalActionSettings::sortingLayer);
        f("sortingLayerFly", &CollectGoalActionSettings::sortingLayerFly);
        f("timeToLockSlot", &CollectGoalActionSettings::timeToLockSlot);
        f("travelDuration", &CollectGoalActionSettings::travelDuration);
        f("travelSpeed", &CollectGoalActionSettings::travelSpeed);
        f("travelCurve", &CollectGoalActionSettings::travelCurve);
        f("scaleUpScale", &CollectGoalActionSettings::scaleUpScale);
        f("useSmallEndScale", &CollectGoalActionSettings::useSmallEndScale);
        f("smallEndScale", &CollectGoalActionSettings::smallEndScale);
        f("smallScale", &CollectGoalActionSettings::smallScale);
        f("scaleUpDuration", &CollectGoalActionSettings::scaleUpDuration);
        f("scaleUpCurve", &CollectGoalActionSettings::scaleUpCurve);
        f("distanceWithSwap", &CollectGoalActionSettings::distanceWithSwap);
        f("distanceWithBomb", &CollectGoalActionSettings::distanceWithBomb);
        f("distanceWithMagicHat", &CollectGoalActionSettings::distanceWithMagicHat);
        f("bombCurve", &CollectGoalActionSettings::bombCurve);
        f("bombDuration", &CollectGoalActionSettings::bombDuration);
        f("orthoDistance", &CollectGoalActionSettings::orthoDistance);
        f("orthoCurve", &CollectGoalActionSettings::orthoCurve);
        f("useScaleCurve", &CollectGoalActionSettings::useScaleCurve);
        f("scaleCurve", &CollectGoalActionSettings::scaleCurve);
    }
};

// The points that pop up.
struct CollectPointsActionSettings {
    struct ColorForItemColor {
        ItemColor itemColor = ItemColor::Red;
        engine::Color color{0, 0, 0, 0};

        static void Fields(engine::Fields<ColorForItemColor>& f) {
            f("itemColor", &ColorForItemColor::itemColor);
            f("color", &ColorForItemColor::color);
        }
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

    static void Fields(engine::Fields<CollectPointsActionSettings>& f) {
        f("enabled", &CollectPointsActionSettings::enabled);
        f("enableForPowerupCreate", &CollectPointsActionSettings::enableForPowerupCreate);
        f("enableForPowerupBlow", &CollectPointsActionSettings::enableForPowerupBlow);
        f("enableForGoals", &CollectPointsActionSettings::enableForGoals);
        f("blockerCount", &CollectPointsActionSettings::blockerCount);
        f("count", &CollectPointsActionSettings::count);
        f("powerupCount", &CollectPointsActionSettings::powerupCount);
        f("fadeFrom", &CollectPointsActionSettings::fadeFrom);
        f("fadeTo", &CollectPointsActionSettings::fadeTo);
        f("scaleFrom", &CollectPointsActionSettings::scaleFrom);
        f("scaleTo", &CollectPointsActionSettings::scaleTo);
        f("scaleToEnd", &CollectPointsActionSettings::scaleToEnd);
        f("scaleToBlocker", &CollectPointsActionSettings::scaleToBlocker);
        f("maxMatches", &CollectPointsActionSettings::maxMatches);
        f("scaleCurve", &CollectPointsActionSettings::scaleCurve);
        f("appearDuration", &CollectPointsActionSettings::appearDuration);
        f("travelOffset", &CollectPointsActionSettings::travelOffset);
        f("travelDuration", &CollectPointsActionSettings::travelDuration);
        f("travelFadeCurve", &CollectPointsActionSettings::travelFadeCurve);
        f("finalAlpha", &CollectPointsActionSettings::finalAlpha);
        f("itemColors", &CollectPointsActionSettings::itemColors);
    }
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

    static void Fields(engine::Fields<CollectBurriedElementActionSettings>& f) {
        f("sortingLayer", &CollectBurriedElementActionSettings::sortingLayer);
        f("sortingLayerFly", &CollectBurriedElementActionSettings::sortingLayerFly);
        f("travelDuration", &CollectBurriedElementActionSettings::travelDuration);
        f("additionalParticlesDuration", &CollectBurriedElementActionSettings::additionalParticlesDuration);
        f("travelSpeed", &CollectBurriedElementActionSettings::travelSpeed);
        f("maxTime", &CollectBurriedElementActionSettings::maxTime);
        f("minTime", &CollectBurriedElementActionSettings::minTime);
        f("travelCurve", &CollectBurriedElementActionSettings::travelCurve);
        f("scaleUpScale", &CollectBurriedElementActionSettings::scaleUpScale);
        f("scaleUpScalEndRange", &CollectBurriedElementActionSettings::scaleUpScalEndRange);
        f("scaleUpDuration", &CollectBurriedElementActionSettings::scaleUpDuration);
        f("scaleUpCurve", &CollectBurriedElementActionSettings::scaleUpCurve);
        f("rotationCurve", &CollectBurriedElementActionSettings::rotationCurve);
        f("timeToLockSlot", &CollectBurriedElementActionSettings::timeToLockSlot);
        f("rotationAngle", &CollectBurriedElementActionSettings::rotationAngle);
        f("scaleUpAngle", &CollectBurriedElementActionSettings::scaleUpAngle);
        f("scaleUpAngleRangeEnd", &CollectBurriedElementActionSettings::scaleUpAngleRangeEnd);
        f("bombCurve", &CollectBurriedElementActionSettings::bombCurve);
        f("distance", &CollectBurriedElementActionSettings::distance);
        f("useColor", &CollectBurriedElementActionSettings::useColor);
        f("color", &CollectBurriedElementActionSettings::color);
        f("brightness", &CollectBurriedElementActionSettings::brightness);
        f("ortoDistance", &CollectBurriedElementActionSettings::ortoDistance);
        f("ortoCurve", &CollectBurriedElementActionSettings::ortoCurve);
        f("useTravelScaleCurve", &CollectBurriedElementActionSettings::useTravelScaleCurve);
        f("travelScaleCurve", &CollectBurriedElementActionSettings::travelScaleCurve);
        f("useJump", &CollectBurriedElementActionSettings::useJump);
        f("jumpDuration", &CollectBurriedElementActionSettings::jumpDuration);
        f("jumpOffset", &CollectBurriedElementActionSettings::jumpOffset);
        f("jumpTravelCurve", &CollectBurriedElementActionSettings::jumpTravelCurve);
        f("angleSpeed", &CollectBurriedElementActionSettings::angleSpeed);
        f("jumpScale1", &CollectBurriedElementActionSettings::jumpScale1);
        f("jumpScale2", &CollectBurriedElementActionSettings::jumpScale2);
        f("jumpScale1Curve", &CollectBurriedElementActionSettings::jumpScale1Curve);
        f("jumpScale2Curve", &CollectBurriedElementActionSettings::jumpScale2Curve);
    }
};

} // namespace ZVMatch3
