#pragma once

#include "core/basics/singletons.h"
#include "engine/curve.h"
#include "engine/math.h"
#include "match3/board/settings/tutorial_hand_settings.h"

// How the room and car screens move: an asset with one section a thing. Read it where it is used:
//
//     ScreenSettings::Get().winScreenSettings.starTravelDuration
//
// Times are seconds. A curve without keys is the identity.

namespace ZVMatch3 {

struct WinScreenSettings {
    float starTravelDuration = 1;
    float starRotationAngle = 760; // degrees that it turns on its way
    float starEndScale = 0;
    float backgroundFadeOutDuration = 0.5f;
    float coinTravelDuration = 0.75f;
    float coinEndScale = 0;
    int maxCoinsToAnimate = 100; // more fly as so many

    FIELDS(starTravelDuration, starRotationAngle, starEndScale, backgroundFadeOutDuration, coinTravelDuration,
           coinEndScale, maxCoinsToAnimate)
};

// The star that pays for a thing flies to it, and flashes.
struct StarConsumeSettings {
    float moveStartScale = 0, moveEndScale = 0, moveDuration = 0;
    float animationDelayDuration = 0; // until the bought thing moves
    float moveEndAlpha = 0;
    engine::Curve moveCurve;
    float endScale = 0, scaleDuration = 0;
    float whiteoutAlphaEnd = 1;
    engine::Curve scaleCurve;

    FIELDS(moveStartScale, moveEndScale, moveDuration, animationDelayDuration, moveEndAlpha, moveCurve,
           endScale, scaleDuration, whiteoutAlphaEnd, scaleCurve)
};

struct MoneyPickupAnimationSettings {
    float inAnimationDuration = 1;
    float totalDelayForInAnimationIndexes = 0.5f; // from the first to the last
    engine::Curve inScaleCurve;
    float travelDuration = 0.75f;
    float totalDelayForIndexes = 1;
    engine::Curve travelCurve;
    float travelEndScale = 0;
    engine::Curve travelScaleCurve;
    float bobDuration = 1, bobScale = 1.1f;
    engine::Curve bobCurve;
    int numberOfStars = 10; // that a first win brings

    FIELDS(inAnimationDuration, totalDelayForInAnimationIndexes, inScaleCurve, travelDuration,
           totalDelayForIndexes, travelCurve, travelEndScale, travelScaleCurve, bobDuration, bobScale,
           bobCurve, numberOfStars)
};

// Something is bought by dragging a button onto it.
struct ConfirmPurchasePanelSettings {
    // The room comes nearer meanwhile.
    engine::Curve curve;
    float zoomInDuration = 1, zoomInFactor = 1.5f;
    float moveTowardsFactor = 0.1f;
    float zoomOutDuration = 0.5f;
    engine::Curve outCurve;

    float inAnimationDuration = 0;
    engine::Vec3 inAnimationZoomFrom{0}, inAnimationZoomTo{0};
    engine::Curve inAnimationzoomAnimationCurve;
    float selectorAnimationDuration = 0;
    engine::Vec3 selectorAnimationZoomFrom{0};
    float selectorAnimationAlphaFrom = 0;
    engine::Curve selectorAnimationCurve;

    FIELDS(curve, zoomInDuration, zoomInFactor, moveTowardsFactor, zoomOutDuration, outCurve,
           inAnimationDuration, inAnimationZoomFrom, inAnimationZoomTo, inAnimationzoomAnimationCurve,
           selectorAnimationDuration, selectorAnimationZoomFrom, selectorAnimationAlphaFrom,
           selectorAnimationCurve)
};

struct DragButtonSettings {
    float bobDuration = 0, bobDisplace = 0; // towards the target
    engine::Curve animationCurve;
    float pressScale = 1.3f;

    FIELDS(bobDuration, bobDisplace, animationCurve, pressScale)
};

// The buy button over a thing of a room pops up, and bobs.
struct VisualItemAnimationSettings {
    float durationOfPop = 0;
    engine::Vec3 startScale{0};
    engine::Curve popCurve;
    float delayPerIndex = 0.05f; // one button comes after the other
    float loopDuration = 0;      // there, and as long back again; 0: it stands still
    engine::Vec3 loopOffset{0}, loopScaleOffset{1};
    engine::Curve loopCurve; // over those seconds, not over a share of them

    FIELDS(durationOfPop, startScale, popCurve, delayPerIndex, loopDuration, loopOffset, loopScaleOffset,
           loopCurve)
};

struct ScreenSettings : AssetSingleton<ScreenSettings> {
    WinScreenSettings winScreenSettings;
    StarConsumeSettings starConsumeSettings;
    MoneyPickupAnimationSettings moneyPickupAnimationSettings;
    ConfirmPurchasePanelSettings confirmPurchasePanelSettings;
    DragButtonSettings dragButtonSettings;
    VisualItemAnimationSettings visualItemAnimationSettings;
    TutorialHandSettings tutorialHandSettings; // shows how to drag

    static const ScreenSettings& Get(); // the defaults while there is no such asset

    FIELDS(winScreenSettings, starConsumeSettings, moneyPickupAnimationSettings, confirmPurchasePanelSettings,
           dragButtonSettings, visualItemAnimationSettings, tutorialHandSettings)
};

} // namespace ZVMatch3
