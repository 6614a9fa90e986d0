#pragma once

#include "engine/curve.h"
#include "engine/routine.h"
#include "engine/ui/canvas_group.h"

namespace ZVMatch3 {

// Fades and scales something along two curves, over their share of the duration.
class CurrencyPrefabAnimation : public engine::Component {
public:
    engine::Curve scaleCurve, alphaCurve;
    engine::Ref<engine::ui::CanvasGroup> canvasGroup;
    engine::Ref<engine::SceneObject> targetTransform;
    float duration = 0.25f;
    struct Scaler {
        bool scaleX = true, scaleY = true, scaleZ = true; // else that axis keeps its scale
    } scaler;

    void Init(); // as it begins
    void Play(float delay, std::function<void()> onEnd = {});
    void Stop() { animateInEnum = {}; } // where it is, without an end
    engine::Routine DoPlay(float delay, std::function<void()> onEnd);

    void Update() override { animateInEnum.Step(); }

private:
    void Apply(float share);

    engine::Routine animateInEnum;
};

} // namespace ZVMatch3
