#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "engine/input/pointer.h"
#include "engine/ui/canvas.h"

namespace Decor {

// On an item of the room: a finger came down on one of its sprites.
class DesignItemTouchTrigger : public engine::Component, public engine::Pressable {
public:
    engine::Callback<> touchAction;

    void Pressed(const engine::Pointer&) override { touchAction(); }
};

// On the icon with which an item is bought. It bobs, and keeps touches from what lies behind. Where a flat
// screen shows less of the room, it stays between the buttons at the top and those at the bottom.
class IconTouchHandler : public engine::Component, public engine::Pressable, public engine::Clickable {
public:
    engine::Callback<> OnPointerClickAction;
    engine::Ref<engine::ui::Canvas> buttons; // on which those stand

    void Pressed(const engine::Pointer&) override {}
    void Clicked(const engine::Pointer&) override { OnPointerClickAction(); }
    void Started() override;
    void Update() override;

private:
    float BetweenButtons(float y) const;

    float idlePositionY = 0;
};

// On a panel that something happens to as soon as it is touched, as with those behind an open view.
class PointerDownTrigger : public engine::Component, public engine::Pressable {
public:
    engine::Callback<> OnPointerDownAction;

    void Pressed(const engine::Pointer&) override { OnPointerDownAction(); }
};

} // namespace Decor
