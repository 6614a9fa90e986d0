#pragma once

#include "core/scenes/zv_util.h"
#include "engine/ui/button.h"

namespace classic {

// A button that shows one thing while it can be pressed and another while it is locked, in place of a tint.
class ButtonActiveGameobject : public engine::ui::Button {
public:
    engine::Ref<engine::SceneObject> ObjNormalState, ObjDisabledState;

    void Created() override {
        look.pressed = look.locked = engine::White;
        look.locksGrey = false;
    }

    void Update() override {
        Button::Update();
        game::ZVUtil::SetActive(ObjNormalState, IsInteractable());
        game::ZVUtil::SetActive(ObjDisabledState, !IsInteractable());
    }
};

} // namespace classic
