#pragma once

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

class Image;
class Text;

// How a button shows that it is pressed or locked: its own graphic, the label and the icon are tinted.
struct PressLook {
    Color pressed{0.82f, 0.82f, 0.82f, 1};
    Color locked{0.95f, 0.95f, 1, 0.85f};
    bool locksGrey = true;      // without colours, where a picture has no material of its own
    float pressedScale = 0.95f; // of the whole object
    float fade = 0.08f;         // seconds, in unscaled time
};

class Button : public Component, public Pressable, public Clickable, public Hoverable {
public:
    Event<> onClick; // Clear() removes all handlers
    bool interactable = true;
    PressLook look;
    Ref<Text> label; // what stands on it, if it was built with them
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
    void Disabled() override;
    void Update() override;

private:
    void Show(float howPressed, bool locked);

    bool isHeld = false, isOver = false;
    double shownUntil = 0; // a press from code is seen so long, in unscaled time
    float pressedness = 0;
    bool isShownLocked = false;
    Vec3 scaleBefore{1}, shownScale{1};
};

} // namespace engine::ui
