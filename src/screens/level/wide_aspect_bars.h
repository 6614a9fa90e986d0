#pragma once

#include "engine/template.h"
#include "engine/ui/canvas_group.h"

namespace ZVMatch3 {

// Black bars above and below a scene that is played. Make it on the screen that plays it; it fills its
// parent.
class WideAspectBars : public engine::Component {
public:
    engine::Ref<engine::ui::CanvasGroup> canvasGroup;

    void AnimateShow(); // both take a second
    void AnimateHide();
    void Hide();
    void SetAlpha(float alpha); // and ends a fade

    void Update() override;

private:
    void Fade(float endAlpha, bool hideAtEnd);

    struct AlphaState {
        bool isActive = false;
        float startAlpha = 0, endAlpha = 0, time = 0, duration = 0;
        bool hideAtEnd = false;
    } state;
};

extern const engine::Template<WideAspectBars> WideAspectBarsTemplate;

} // namespace ZVMatch3
