/*
 * Lets an object react to pointers: the pointer methods note whether it is held and under the
 * pointer, and Clicked runs `onClick`. Update turns these notes into `pressedness`, which moves
 * between 0 and 1, and calls Show when that or the lock changes. Show alone writes the scale, the
 * tint and the grey material. Press is the way to click from code.
 */
#include "engine/ui/button.h"

#include "engine/app.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace engine::ui {
namespace {

struct Grey {
    MaterialPtr material = std::make_shared<Material>();
    Grey() { material->SetFloat("_ColorHSV_Saturation_1", 0); }
};

void ShowOn(Graphic& graphic, Color tint, bool isGrey) {
    const MaterialPtr& grey = App::Get().Own<Grey>().material;
    graphic.tint = tint;
    // A material that the graphic already has is never replaced, and only the shared grey one is
    // taken off again.
    if (isGrey && !graphic.material) graphic.material = grey;
    if (!isGrey && graphic.material == grey) graphic.material = nullptr;
}

} // namespace

bool Button::IsInteractable() const { return interactable && CanvasGroup::LetsReact(*object); }

void Button::Press() {
    if (!IsEnabled() || !IsInteractable()) return;
    shownUntil = App::Get().clock.unscaledTime + look.fade;
    onClick();
}

void Button::Pressed(const Pointer& pointer) {
    if (pointer.button != 0) return;
    isHeld = true;
    shownUntil = App::Get().clock.unscaledTime + look.fade; // however short the tap is
}

void Button::Released(const Pointer&) { isHeld = false; }

void Button::Clicked(const Pointer& pointer) {
    if (pointer.button == 0 && IsInteractable()) onClick();
}

void Button::Entered(const Pointer&) { isOver = true; }
void Button::Exited(const Pointer&) { isOver = false; }

void Button::Disabled() {
    isHeld = isOver = false;
    Show(0, isShownLocked);
}

void Button::Update() {
    const Clock& clock = App::Get().clock;
    const bool isLocked = !IsInteractable();
    const bool isPressed = !isLocked && ((isHeld && isOver) || clock.unscaledTime < shownUntil);
    // With a fade of 0.1 seconds, a frame of 0.02 moves it a fifth of the way. Without a fade it
    // jumps.
    const float step = look.fade > 0 ? clock.unscaledDeltaTime / look.fade : 1;
    const float next = MoveTowards(pressedness, isPressed ? 1 : 0, step);
    if (next != pressedness || isLocked != isShownLocked) Show(next, isLocked);
}

// Others may animate the object's scale, before and meanwhile.
void Button::Show(float next, bool locked) {
    // While pressed, an unchanged scale is this method's own work and must not become the base, or
    // the button would shrink further with each call. A base of 2 with a `pressedScale` of 0.9
    // gives 1.9 halfway.
    if (pressedness == 0 || object->LocalScale() != shownScale) scaleBefore = object->LocalScale();
    const float shrunkTo = Lerp(1.0f, look.pressedScale, next);
    shownScale = scaleBefore * shrunkTo;
    object->SetLocalScale(shownScale);
    pressedness = next;
    isShownLocked = locked;
    const Color tint = locked ? look.locked : Lerp(White, look.pressed, next);
    const bool isGrey = locked && look.locksGrey;
    if (Ref<Graphic> own = object->Get<Graphic>()) {
        ShowOn(*own, tint, isGrey);
        own->shrunkTo = shrunkTo;
    }
    if (label) ShowOn(*label, tint, isGrey);
    if (icon) ShowOn(*icon, tint, isGrey);
}

} // namespace engine::ui
