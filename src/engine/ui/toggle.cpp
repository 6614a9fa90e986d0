/*
 * Keeps an on or off state that a click with button 0 flips; Set updates the marks before it tells
 * listeners of a change.
 */
#include "engine/ui/toggle.h"

#include "engine/ui/canvas_group.h"

namespace engine::ui {

void Toggle::Set(bool on) {
    if (isOn == on) return;
    SetSilently(on);
    onChange(on);
}

void Toggle::SetSilently(bool on) {
    isOn = on;
    if (onMark) onMark->SetActive(on);
    if (offMark) offMark->SetActive(!on);
}

void Toggle::Clicked(const Pointer& pointer) {
    if (pointer.button == 0 && interactable && CanvasGroup::LetsReact(*object)) Set(!isOn);
}

} // namespace engine::ui
