#pragma once

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

// A value that a finger moves from left to right.
class Slider : public Component, public Pressable, public Draggable {
public:
    Event<float> onChange;
    Event<> onDragBegin, onDragEnd;
    bool interactable = true; // off: it only shows its value
    float min = 0, max = 1;
    bool wholeNumbers = false;
    Ref<RectTransform> fill;   // stretched from the left to the value
    Ref<RectTransform> handle; // stands at the value

    float Value() const { return value; }
    float Share() const;   // of the way from min to max
    void Set(float value); // kept within the limits; tells it if it is a change
    void SetSilently(float value);

    void Pressed(const Pointer& pointer) override;
    void DragBegan(const Pointer& pointer) override;
    void Dragged(const Pointer& pointer) override;
    void DragEnded(const Pointer& pointer) override;

private:
    bool Reacts() const;
    void Follow(const Pointer& pointer);

    float value = 0;
    bool hasToldDrag = false;
};

} // namespace engine::ui
