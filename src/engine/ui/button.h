#pragma once

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

class Image;
class Text;

// Shows on a graphic whether what it belongs to is pressed or locked.
struct PressLook {
    Color pressed{0.82f, 0.82f, 0.82f, 1};
    Color locked{0.6f, 0.6f, 0.6f, 0.8f};
    float pressedScale = 0.95f; // of the whole object
    float fade = 0.08f;         // seconds, in unscaled time
};

class Button : public Component, public Pressable, public Clickable, public Hoverable {
public:
    Event<> onClick; // Clear() removes all handlers
    bool interactable = true;
    PressLook look;
    Ref<Graphic> target; // what is tinted; begins as the object's own graphic
    Ref<Text> label;     // what stands on it, if it was built with them
    Ref<Image> icon;

    // As if clicked: nothing happens if it is hidden or locked. It shows itself pressed for a moment.
    void Press();
    // Also the groups around it let it react.
    bool IsInteractable() const;

    void Pressed(const Pointer& pointer) override;
    void Released(const Pointer& pointer) override;
    void Clicked(const Pointer& pointer) override;
    void Entered(const Pointer& pointer) override;
    void Exited(const Pointer& pointer) override;
    void Created() override;
    void Disabled() override;
    void Update() override;

private:
    void Show(float pressedness);

    bool isHeld = false, isOver = false, wasLocked = false;
    float shownFor = 0; // seconds that a press from code still shows
    float pressedness = 0;
    float scaleBefore = 1;
};

} // namespace engine::ui
