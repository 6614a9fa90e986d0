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

    static void Fields(engine::Fields<PlayerInputSettings>& f) {
        f("maxDistance", &PlayerInputSettings::maxDistance);
        f("maxDistanceCurrentPos", &PlayerInputSettings::maxDistanceCurrentPos);
        f("maxDisplaceFwd", &PlayerInputSettings::maxDisplaceFwd);
        f("maxDisplaceBck", &PlayerInputSettings::maxDisplaceBck);
        f("noDragFactor", &PlayerInputSettings::noDragFactor);
        f("maxOffsetVelocity", &PlayerInputSettings::maxOffsetVelocity);
        f("velocityDisplaceFwd", &PlayerInputSettings::velocityDisplaceFwd);
        f("velocityDisplaceBck", &PlayerInputSettings::velocityDisplaceBck);
        f("displaceScale", &PlayerInputSettings::displaceScale);
        f("displaceCurve", &PlayerInputSettings::displaceCurve);
        f("velocityDisplaceCurve", &PlayerInputSettings::velocityDisplaceCurve);
        f("scaleCurve", &PlayerInputSettings::scaleCurve);
        f("stiffness", &PlayerInputSettings::stiffness);
        f("dampingFactor", &PlayerInputSettings::dampingFactor);
        f("displacePull", &PlayerInputSettings::displacePull);
        f("enableBouncyMode", &PlayerInputSettings::enableBouncyMode);
        f("inputLineMode", &PlayerInputSettings::inputLineMode);
        f("switchImmediateIfPossible", &PlayerInputSettings::switchImmediateIfPossible);
        f("useMouse1ForBouncy", &PlayerInputSettings::useMouse1ForBouncy);
        f("disableLightingInAffectors", &PlayerInputSettings::disableLightingInAffectors);
        f("disableBombLighting", &PlayerInputSettings::disableBombLighting);
        f("useSimpleLineBolts", &PlayerInputSettings::useSimpleLineBolts);
    }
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

    static void Fields(engine::Fields<SwipeAffectorSettings>& f) {
        f("upScale", &SwipeAffectorSettings::upScale);
        f("createPowerupScale", &SwipeAffectorSettings::createPowerupScale);
        f("pullOffset", &SwipeAffectorSettings::pullOffset);
        f("offsetTillMoveEnd", &SwipeAffectorSettings::offsetTillMoveEnd);
        f("moveDuration", &SwipeAffectorSettings::moveDuration);
        f("moveCurve", &SwipeAffectorSettings::moveCurve);
        f("brightness", &SwipeAffectorSettings::brightness);
        f("angleSpeed", &SwipeAffectorSettings::angleSpeed);
        f("phaseOffsetMult", &SwipeAffectorSettings::phaseOffsetMult);
        f("amplitude", &SwipeAffectorSettings::amplitude);
        f("ignoreBoltsWithoutPowerup", &SwipeAffectorSettings::ignoreBoltsWithoutPowerup);
        f("minAffectorDuration", &SwipeAffectorSettings::minAffectorDuration);
        f("minAffectorDurationPowerup", &SwipeAffectorSettings::minAffectorDurationPowerup);
        f("minAffectorDurationMix", &SwipeAffectorSettings::minAffectorDurationMix);
        f("hasMaxAffectorDuration", &SwipeAffectorSettings::hasMaxAffectorDuration);
        f("maxMaxAffectorDuration", &SwipeAffectorSettings::maxMaxAffectorDuration);
        f("autoMatchesProduceLighting", &SwipeAffectorSettings::autoMatchesProduceLighting);
        f("useAutoMatchDuration", &SwipeAffectorSettings::useAutoMatchDuration);
        f("autoMatchDuration", &SwipeAffectorSettings::autoMatchDuration);
    }
};

// The cells that a power-up under the finger would hit.
struct PowerupAffectorSettings {
    float minAffectorDuration = 0.25f;
    float outDuration = 0.1f; // until the bolts have reached their cells
    float angleSpeed = 100, phaseOffsetMult = 1, amplitude = 0.05f;

    static void Fields(engine::Fields<PowerupAffectorSettings>& f) {
        f("minAffectorDuration", &PowerupAffectorSettings::minAffectorDuration);
        f("outDuration", &PowerupAffectorSettings::outDuration);
        f("angleSpeed", &PowerupAffectorSettings::angleSpeed);
        f("phaseOffsetMult", &PowerupAffectorSettings::phaseOffsetMult);
        f("amplitude", &PowerupAffectorSettings::amplitude);
    }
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

    static void Fields(engine::Fields<DiscoBallAffectorSettings>& f) {
        f("displacePull", &DiscoBallAffectorSettings::displacePull);
        f("angleSpeed", &DiscoBallAffectorSettings::angleSpeed);
        f("phaseOffsetMult", &DiscoBallAffectorSettings::phaseOffsetMult);
        f("amplitude", &DiscoBallAffectorSettings::amplitude);
        f("lightIntensity", &DiscoBallAffectorSettings::lightIntensity);
        f("timeToFullIntensity", &DiscoBallAffectorSettings::timeToFullIntensity);
        f("intensityCurve", &DiscoBallAffectorSettings::intensityCurve);
        f("durationToGetClose", &DiscoBallAffectorSettings::durationToGetClose);
        f("maxScale", &DiscoBallAffectorSettings::maxScale);
        f("normalizedClosePosition", &DiscoBallAffectorSettings::normalizedClosePosition);
        f("outDuration", &DiscoBallAffectorSettings::outDuration);
        f("minDuration", &DiscoBallAffectorSettings::minDuration);
        f("delayTime", &DiscoBallAffectorSettings::delayTime);
        f("activationDelay", &DiscoBallAffectorSettings::activationDelay);
    }
};

// Two power-ups that are dragged together.
struct CombineChipAffectorsSettings {
    float durationToGetClose = 0.2f;
    float maxScale = 1.2f;
    float normalizedClosePosition = 0.5f;

    static void Fields(engine::Fields<CombineChipAffectorsSettings>& f) {
        f("durationToGetClose", &CombineChipAffectorsSettings::durationToGetClose);
        f("maxScale", &CombineChipAffectorsSettings::maxScale);
        f("normalizedClosePosition", &CombineChipAffectorsSettings::normalizedClosePosition);
    }
};

} // namespace ZVMatch3
