/*
 * Turns the finger's place across the slider's rectangle into a value between min and max, and
 * shows it by the anchors of fill and handle. Presses and drags go through Follow to Set.
 */
#include "engine/ui/slider.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/canvas_group.h"

namespace engine::ui {

float Slider::Share() const { return InverseLerp(min, max, value); }

void Slider::Set(float to) {
    const float before = value;
    SetSilently(to);
    if (value != before) onChange(value);
}

void Slider::SetSilently(float to) {
    if (wholeNumbers) to = std::round(to);
    // min may lie above max, and std::clamp needs its limits in order.
    value = std::clamp(to, std::min(min, max), std::max(min, max));
    const float share = Share();
    if (fill) fill->SetAnchor({{0, 0}, {share, 1}});
    if (handle) handle->SetAnchor({{share, 0.5f}, {share, 0.5f}});
}

bool Slider::Reacts() const { return interactable && CanvasGroup::LetsReact(*object); }

void Slider::Follow(const Pointer& pointer) {
    if (!Reacts()) return;
    const engine::Rect box = RectTransform::Of(*object)->Box();
    const float x = object->ToLocal(pointer.OnPlane(*object)).x;
    // In a box from -100 to 100, x = 50 is a share of 0.75: 7.5 between 0 and 10.
    Set(LerpUnclamped(min, max, InverseLerp(box.x, box.x + box.width, x)));
}

void Slider::Pressed(const Pointer& pointer) { Follow(pointer); }

void Slider::DragBegan(const Pointer&) {
    // Kept for DragEnded, so that an end is told just when its beginning was, even if interactable
    // changes meanwhile.
    hasToldDrag = Reacts();
    if (hasToldDrag) onDragBegin();
}

void Slider::Dragged(const Pointer& pointer) { Follow(pointer); }

void Slider::DragEnded(const Pointer&) {
    if (hasToldDrag) onDragEnd();
}

} // namespace engine::ui
