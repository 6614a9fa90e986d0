/*
 * Couples a slider with the exploded view of the loaded car. A drag changes the slider, whose
 * onChange passes the value on to the car's animation; letting go starts a routine that runs on to
 * a full stage, and the round button starts one that runs back to 0. Both live in sliderAnim, so
 * starting one replaces the other, and both move slider and car through SetTimeTo. Init comes
 * first and needs a car that is loaded.
 */
#include "cars/tools/explode_slider.h"

#include "cars/model/cars_db.h"
#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"

namespace ZVMatch3 {

namespace ui = engine::ui;

void ExplodeSlider::Init(CarWorkshop& newScreen) {
    screen = &newScreen;
    const ExplodeAnimation& explode = screen->Scene()->carModel->explodeAnimation;
    explode.SetTimeTo(Value());
    object->SetActive(explode.HasParts());
    UpdateButtonActive();
}

void ExplodeSlider::UpdateButtonActive() { ZVUtil::SetActive(unexplodeButton, IsExploded()); }

// The slider is set silently, so the car has to be told by hand, through the same callback that a
// drag uses.
void ExplodeSlider::SetTimeTo(float time) {
    slider->SetSilently(time);
    SliderCallback_OnValueChanged();
}

void ExplodeSlider::SliderCallback_OnValueChanged() {
    if (auto scene = screen ? screen->Scene() : engine::Ref<CarScene>())
        scene->carModel->explodeAnimation.SetTimeTo(Value());
}

engine::Routine ExplodeSlider::SpringOnSlider(float change) {
    const auto scene = screen ? screen->Scene() : engine::Ref<CarScene>();
    if (!scene) co_return;
    // The signed change of the drag goes along, so the choice of the stage can depend on which way
    // the finger went. The distance also serves as the length of the run: 0.6 from 0.4 to 1, but
    // only 0.1 from 0.9.
    const float start = Value(), end = scene->carModel->explodeAnimation.ClosestFullTime(start, change);
    co_await During(std::abs(end - start), [this, start, end](float t) {
        SetTimeTo(engine::Lerp(start, end, CarsDB::Get().explosionSettings.sliderCurve.Eval(t)));
    });
    // The button follows only when the slider has come to rest: shown above 0, hidden at 0.
    UpdateButtonActive();
}

// No coroutine itself: the button goes and the start value is read at the call, not at the first
// step.
engine::Routine ExplodeSlider::Unexplode() {
    ZVUtil::Hide(unexplodeButton);
    const ExplosionSettings& settings = CarsDB::Get().explosionSettings;
    return During(settings.durationToReturn, [this, &settings, start = Value()](float t) {
        SetTimeTo(engine::Lerp(start, 0.0f, settings.unexplodeTimeCurve.Eval(t)));
    });
}

engine::Ref<ExplodeSlider> BuildExplodeSlider(const ui::Builder& build) {
    const auto place = build.Empty({.name = "explode", .anchor = ui::Fill});
    auto explode = place.Add<ExplodeSlider>();
    const auto slider = place.Slider({.name = "slider",
                                      .picture = "ui/slider_track",
                                      .at = {-50, 90},
                                      .size = {720, 54},
                                      .anchor = ui::Bottom,
                                      .fillPicture = "ui/slider_fill",
                                      .handlePicture = "ui/knob"});
    explode->slider = slider;
    slider->onChange += {explode, &ExplodeSlider::SliderCallback_OnValueChanged};
    slider->onDragBegin += {explode, &ExplodeSlider::SliderCallback_OnDragStart};
    slider->onDragEnd += {explode, &ExplodeSlider::SliderCallback_OnDragEnd};
    explode->unexplodeButton = place
                                   .Button({.name = "together",
                                            .picture = "ui/button_round",
                                            .at = {430, 90},
                                            .size = {110, 110},
                                            .anchor = ui::Bottom,
                                            .icon = "cars/car",
                                            .iconSize = {74, 74}})
                                   .OnClick(explode, &ExplodeSlider::ButtonCallbacks_OnUnexplode);
    place.Hidden();
    return explode;
}

} // namespace ZVMatch3
