#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/rect_transform.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"

// Tweens of what only the UI has. Colours and opacity: Tint and Fade.
namespace engine {

inline Tween MoveAnchored(Ref<ui::RectTransform> rect, Vec2 to, float duration) {
    return AnimateField(rect, &ui::RectTransform::AnchoredPosition, &ui::RectTransform::SetAnchoredPosition,
                        to, duration);
}

inline Tween SlideTo(Ref<ui::Slider> slider, float value, float duration) {
    return AnimateField(slider, &ui::Slider::Value, &ui::Slider::Set, value, duration);
}

inline Tween FillTo(Ref<ui::Image> image, float amount, float duration) {
    return AnimateField(image, &ui::Image::fillAmount, amount, duration);
}

// To a share of the way, as in ScrollView::SetPosition.
inline Tween ScrollTo(Ref<ui::ScrollView> view, Vec2 share, float duration) {
    return AnimateField(view, &ui::ScrollView::Position, &ui::ScrollView::SetPosition, share, duration);
}

} // namespace engine
