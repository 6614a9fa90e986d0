#pragma once

#include "core/scenes/sprite_sorting_settings.h"
#include "match3/board/settings/intensity_change.h"

// Times are seconds.

namespace ZVMatch3 {

struct LightSlotComponentSettings {
    float lightFadeoutSpeed = 2;
    float maxIntensity = 2;
    IntensityChange fadeOut;

    static void Fields(engine::Fields<LightSlotComponentSettings>& f) {
        f("lightFadeoutSpeed", &LightSlotComponentSettings::lightFadeoutSpeed);
        f("maxIntensity", &LightSlotComponentSettings::maxIntensity);
        f("fadeOut", &LightSlotComponentSettings::fadeOut);
    }
};

struct BasketBlockerSettings {
    float lightDuration = 0.5f;

    static void Fields(engine::Fields<BasketBlockerSettings>& f) {
        f("lightDuration", &BasketBlockerSettings::lightDuration);
    }
};

struct MagicHatSettings {
    float durationForBunnyUp = 0;
    engine::Vec3 bunnyOffsetIn{0}, bunnyOffsetOut{0};
    engine::Vec3 bunnyScaleIn{0}, bunnyScaleOut{0};
    engine::Curve positionCurve, scaleCurve;
    float delayUp = 0; // before it is armed again

    static void Fields(engine::Fields<MagicHatSettings>& f) {
        f("durationForBunnyUp", &MagicHatSettings::durationForBunnyUp);
        f("bunnyOffsetIn", &MagicHatSettings::bunnyOffsetIn);
        f("bunnyOffsetOut", &MagicHatSettings::bunnyOffsetOut);
        f("bunnyScaleIn", &MagicHatSettings::bunnyScaleIn);
        f("bunnyScaleOut", &MagicHatSettings::bunnyScaleOut);
        f("positionCurve", &MagicHatSettings::positionCurve);
        f("scaleCurve", &MagicHatSettings::scaleCurve);
        f("delayUp", &MagicHatSettings::delayUp);
    }
};

struct BurriedElementPieceSettings {
    engine::Color colorWhenBurried, colorWhenDugOut;

    static void Fields(engine::Fields<BurriedElementPieceSettings>& f) {
        f("colorWhenBurried", &BurriedElementPieceSettings::colorWhenBurried);
        f("colorWhenDugOut", &BurriedElementPieceSettings::colorWhenDugOut);
    }
};

// The flight of a flower to its piece.
struct AnimateGrowingElementOnChipSettings {
    SpriteSortingSettings sortingLayer, sortingLayerFly;
    float travelDuration = 1;
    engine::Curve travelCurve;
    float startScale = 0.5f, scaleUpScale = 1;
    float scaleUpDuration = 1;
    engine::Curve scaleUpCurve, rotationCurve;

    static void Fields(engine::Fields<AnimateGrowingElementOnChipSettings>& f) {
        f("sortingLayer", &AnimateGrowingElementOnChipSettings::sortingLayer);
        f("sortingLayerFly", &AnimateGrowingElementOnChipSettings::sortingLayerFly);
        f("travelDuration", &AnimateGrowingElementOnChipSettings::travelDuration);
        f("travelCurve", &AnimateGrowingElementOnChipSettings::travelCurve);
        f("startScale", &AnimateGrowingElementOnChipSettings::startScale);
        f("scaleUpScale", &AnimateGrowingElementOnChipSettings::scaleUpScale);
        f("scaleUpDuration", &AnimateGrowingElementOnChipSettings::scaleUpDuration);
        f("scaleUpCurve", &AnimateGrowingElementOnChipSettings::scaleUpCurve);
        f("rotationCurve", &AnimateGrowingElementOnChipSettings::rotationCurve);
    }
};

struct GrowingElementPotSettings {
    engine::Vec3 startScale{0}, endScale{1};
    engine::Curve scaleCurve;
    float scaleDuration = 0;

    static void Fields(engine::Fields<GrowingElementPotSettings>& f) {
        f("startScale", &GrowingElementPotSettings::startScale);
        f("endScale", &GrowingElementPotSettings::endScale);
        f("scaleCurve", &GrowingElementPotSettings::scaleCurve);
        f("scaleDuration", &GrowingElementPotSettings::scaleDuration);
    }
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

    static void Fields(engine::Fields<ConveyorBeltBoardComponentSettings>& f) {
        f("slotsToExtendPastEndOfBoard", &ConveyorBeltBoardComponentSettings::slotsToExtendPastEndOfBoard);
        f("delayBeforeMove", &ConveyorBeltBoardComponentSettings::delayBeforeMove);
        f("duration", &ConveyorBeltBoardComponentSettings::duration);
        f("pipeDuration", &ConveyorBeltBoardComponentSettings::pipeDuration);
        f("travelCurve", &ConveyorBeltBoardComponentSettings::travelCurve);
        f("pipeTravelCurve", &ConveyorBeltBoardComponentSettings::pipeTravelCurve);
        f("pipeScale", &ConveyorBeltBoardComponentSettings::pipeScale);
        f("minTimeNotMoveBeforeCanStartConveyor",
          &ConveyorBeltBoardComponentSettings::minTimeNotMoveBeforeCanStartConveyor);
        f("colorWhenActive", &ConveyorBeltBoardComponentSettings::colorWhenActive);
        f("colorWhenMoved", &ConveyorBeltBoardComponentSettings::colorWhenMoved);
        f("colorChangeSpeed", &ConveyorBeltBoardComponentSettings::colorChangeSpeed);
        f("shouldJump", &ConveyorBeltBoardComponentSettings::shouldJump);
        f("orthoDirectionUp", &ConveyorBeltBoardComponentSettings::orthoDirectionUp);
        f("jumpScale", &ConveyorBeltBoardComponentSettings::jumpScale);
        f("sortingSettings", &ConveyorBeltBoardComponentSettings::sortingSettings);
        f("jumpUpCurve", &ConveyorBeltBoardComponentSettings::jumpUpCurve);
        f("jumpDistanceCurve", &ConveyorBeltBoardComponentSettings::jumpDistanceCurve);
    }
};

} // namespace ZVMatch3
