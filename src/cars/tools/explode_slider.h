#pragma once

#include "cars/tools/car_workshop.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Takes the car apart and together again. Let go, it goes on to the end of a stage.
class ExplodeSlider : public engine::Component {
public:
    engine::Ref<engine::ui::Slider> slider;
    engine::Ref<engine::SceneObject> unexplodeButton; // while it is apart
    engine::Ref<CarWorkshop> screen;

    float Value() const { return slider->Value(); }
    bool IsExploded() const { return Value() > 0; }

    void Init(CarWorkshop& screen);
    void StopSlider() { sliderAnim = {}; }
    engine::Routine SpringOnSlider(float change);
    engine::Routine Unexplode();

    void ButtonCallbacks_OnUnexplode() { sliderAnim = Unexplode(); }
    void SliderCallback_OnDragStart() { sliderValueOnDragStart = Value(); }
    void SliderCallback_OnDragEnd() { sliderAnim = SpringOnSlider(Value() - sliderValueOnDragStart); }
    void SliderCallback_OnValueChanged();
    void Update() override { sliderAnim.Step(); }

private:
    void UpdateButtonActive();
    void SetTimeTo(float time); // of the slider and the car

    engine::Routine sliderAnim;
    float sliderValueOnDragStart = 0;
};

engine::Ref<ExplodeSlider> BuildExplodeSlider(const engine::ui::Builder& place); // hidden

} // namespace ZVMatch3
