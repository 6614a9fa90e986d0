#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "match3/board/settings/intensity_change.h"

// Times are seconds.

namespace ZVMatch3 {

struct LightSlotComponentSettings {
    float lightFadeoutSpeed = 2;
    float maxIntensity = 2;
    IntensityChange fadeOut;

    FIELDS(lightFadeoutSpeed, maxIntensity, fadeOut)
};

struct BasketBlockerSettings {
    float lightDuration = 0.5f;

    FIELDS(lightDuration)
};

struct MagicHatSettings {
    float durationForBunnyUp = 0;
    engine::Vec3 bunnyOffsetIn{0}, bunnyOffsetOut{0};
    engine::Vec3 bunnyScaleIn{0}, bunnyScaleOut{0};
    engine::Curve positionCurve, scaleCurve;
    float delayUp = 0; // before it is armed again

    FIELDS(durationForBunnyUp, bunnyOffsetIn, bunnyOffsetOut, bunnyScaleIn, bunnyScaleOut, positionCurve,
           scaleCurve, delayUp)
};

struct BurriedElementPieceSettings {
    engine::Color colorWhenBurried, colorWhenDugOut;

    FIELDS(colorWhenBurried, colorWhenDugOut)
};

// The flight of a flower to its piece.
struct AnimateGrowingElementOnChipSettings {
    SpriteSortingSettings sortingLayer, sortingLayerFly;
    float travelDuration = 1;
    engine::Curve travelCurve;
    float startScale = 0.5f, scaleUpScale = 1;
    float scaleUpDuration = 1;
    engine::Curve scaleUpCurve, rotationCurve;

    FIELDS(sortingLayer, sortingLayerFly, travelDuration, travelCurve, startScale, scaleUpScale,
           scaleUpDuration, scaleUpCurve, rotationCurve)
};

struct GrowingElementPotSettings {
    engine::Vec3 startScale{0}, endScale{1};
    engine::Curve scaleCurve;
    float scaleDuration = 0;

    FIELDS(startScale, endScale, scaleCurve, scaleDuration)
};

struct ConveyorBeltBoardComponentSettings {
    int slotsToExtendPastEndOfBoard = 2;
    float delayBeforeMove = 0;
    float duration = 1;     // of a slide by one cell
    float pipeDuration = 1; // of the way back to the first cell
    engine::Curve travelCurve, pipeTravelCurve;
    float pipeScale = 0.95f;
    float minTimeNotMoveBeforeCanStartConveyor = 0.4f;
    engine::Color colorWhenActive, colorWhenMoved; // while it waits to move, and at rest
    float colorChangeSpeed = 5;
    bool shouldJump = false; // the way back is a jump, not a pipe
    float orthoDirectionUp = 0;
    engine::Vec3 jumpScale{0};
    SpriteSortingSettings sortingSettings;
    engine::Curve jumpUpCurve, jumpDistanceCurve;

    FIELDS(slotsToExtendPastEndOfBoard, delayBeforeMove, duration, pipeDuration, travelCurve, pipeTravelCurve,
           pipeScale, minTimeNotMoveBeforeCanStartConveyor, colorWhenActive, colorWhenMoved, colorChangeSpeed,
           shouldJump, orthoDirectionUp, jumpScale, sortingSettings, jumpUpCurve, jumpDistanceCurve)
};

} // namespace ZVMatch3
