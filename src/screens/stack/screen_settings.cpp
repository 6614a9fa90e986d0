#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

const ScreenSettings& ScreenSettings::Get() {
    const ScreenSettings* asset = Instance();
    return asset ? *asset : engine::App::Get().Own<ScreenSettings>();
}

void WinScreenSettings::Fields(engine::Fields<WinScreenSettings>& f) {
    f("starTravelDuration", &WinScreenSettings::starTravelDuration);
    f("starRotationAngle", &WinScreenSettings::starRotationAngle);
    f("starEndScale", &WinScreenSettings::starEndScale);
    f("backgroundFadeOutDuration", &WinScreenSettings::backgroundFadeOutDuration);
    f("coinTravelDuration", &WinScreenSettings::coinTravelDuration);
    f("coinEndScale", &WinScreenSettings::coinEndScale);
    f("maxCoinsToAnimate", &WinScreenSettings::maxCoinsToAnimate);
}

void StarConsumeSettings::Fields(engine::Fields<StarConsumeSettings>& f) {
    f("moveStartScale", &StarConsumeSettings::moveStartScale);
    f("moveEndScale", &StarConsumeSettings::moveEndScale);
    f("moveDuration", &StarConsumeSettings::moveDuration);
    f("animationDelayDuration", &StarConsumeSettings::animationDelayDuration);
    f("moveEndAlpha", &StarConsumeSettings::moveEndAlpha);
    f("moveCurve", &StarConsumeSettings::moveCurve);
    f("endScale", &StarConsumeSettings::endScale);
    f("scaleDuration", &StarConsumeSettings::scaleDuration);
    f("whiteoutAlphaEnd", &StarConsumeSettings::whiteoutAlphaEnd);
    f("scaleCurve", &StarConsumeSettings::scaleCurve);
}

void MoneyPickupAnimationSettings::Fields(engine::Fields<MoneyPickupAnimationSettings>& f) {
    f("inAnimationDuration", &MoneyPickupAnimationSettings::inAnimationDuration);
    f("totalDelayForInAnimationIndexes", &MoneyPickupAnimationSettings::totalDelayForInAnimationIndexes);
    f("inScaleCurve", &MoneyPickupAnimationSettings::inScaleCurve);
    f("travelDuration", &MoneyPickupAnimationSettings::travelDuration);
    f("totalDelayForIndexes", &MoneyPickupAnimationSettings::totalDelayForIndexes);
    f("travelCurve", &MoneyPickupAnimationSettings::travelCurve);
    f("travelEndScale", &MoneyPickupAnimationSettings::travelEndScale);
    f("travelScaleCurve", &MoneyPickupAnimationSettings::travelScaleCurve);
    f("bobDuration", &MoneyPickupAnimationSettings::bobDuration);
    f("bobScale", &MoneyPickupAnimationSettings::bobScale);
    f("bobCurve", &MoneyPickupAnimationSettings::bobCurve);
    f("numberOfStars", &MoneyPickupAnimationSettings::numberOfStars);
}

void ConfirmPurchasePanelSettings::Fields(engine::Fields<ConfirmPurchasePanelSettings>& f) {
    f("curve", &ConfirmPurchasePanelSettings::curve);
    f("zoomInDuration", &ConfirmPurchasePanelSettings::zoomInDuration);
    f("zoomInFactor", &ConfirmPurchasePanelSettings::zoomInFactor);
    f("moveTowardsFactor", &ConfirmPurchasePanelSettings::moveTowardsFactor);
    f("zoomOutDuration", &ConfirmPurchasePanelSettings::zoomOutDuration);
    f("outCurve", &ConfirmPurchasePanelSettings::outCurve);
    f("inAnimationDuration", &ConfirmPurchasePanelSettings::inAnimationDuration);
    f("inAnimationZoomFrom", &ConfirmPurchasePanelSettings::inAnimationZoomFrom);
    f("inAnimationZoomTo", &ConfirmPurchasePanelSettings::inAnimationZoomTo);
    f("inAnimationzoomAnimationCurve", &ConfirmPurchasePanelSettings::inAnimationzoomAnimationCurve);
    f("selectorAnimationDuration", &ConfirmPurchasePanelSettings::selectorAnimationDuration);
    f("selectorAnimationZoomFrom", &ConfirmPurchasePanelSettings::selectorAnimationZoomFrom);
    f("selectorAnimationAlphaFrom", &ConfirmPurchasePanelSettings::selectorAnimationAlphaFrom);
    f("selectorAnimationCurve", &ConfirmPurchasePanelSettings::selectorAnimationCurve);
}

void DragButtonSettings::Fields(engine::Fields<DragButtonSettings>& f) {
    f("bobDuration", &DragButtonSettings::bobDuration);
    f("bobDisplace", &DragButtonSettings::bobDisplace);
    f("animationCurve", &DragButtonSettings::animationCurve);
    f("pressScale", &DragButtonSettings::pressScale);
}

void VisualItemAnimationSettings::Fields(engine::Fields<VisualItemAnimationSettings>& f) {
    f("durationOfPop", &VisualItemAnimationSettings::durationOfPop);
    f("startScale", &VisualItemAnimationSettings::startScale);
    f("popCurve", &VisualItemAnimationSettings::popCurve);
    f("delayPerIndex", &VisualItemAnimationSettings::delayPerIndex);
    f("loopDuration", &VisualItemAnimationSettings::loopDuration);
    f("loopOffset", &VisualItemAnimationSettings::loopOffset);
    f("loopScaleOffset", &VisualItemAnimationSettings::loopScaleOffset);
    f("loopCurve", &VisualItemAnimationSettings::loopCurve);
}

void ScreenSettings::Fields(engine::Fields<ScreenSettings>& f) {
    f("winScreenSettings", &ScreenSettings::winScreenSettings);
    f("starConsumeSettings", &ScreenSettings::starConsumeSettings);
    f("moneyPickupAnimationSettings", &ScreenSettings::moneyPickupAnimationSettings);
    f("confirmPurchasePanelSettings", &ScreenSettings::confirmPurchasePanelSettings);
    f("dragButtonSettings", &ScreenSettings::dragButtonSettings);
    f("visualItemAnimationSettings", &ScreenSettings::visualItemAnimationSettings);
    f("tutorialHandSettings", &ScreenSettings::tutorialHandSettings);
}

} // namespace ZVMatch3
