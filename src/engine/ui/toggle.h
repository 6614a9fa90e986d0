#pragma once

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

// On or off, changed by a click.
class Toggle : public Component, public Clickable {
public:
    Event<bool> onChange;
    bool interactable = true;
    Ref<SceneObject> onMark, offMark; // shown while it is on, and while it is off; either may be missing

    bool IsOn() const { return isOn; }
    void Set(bool on); // tells it if it is a change
    void SetSilently(bool on);

    void Clicked(const Pointer& pointer) override;

private:
    bool isOn = false;
};

} // namespace engine::ui
