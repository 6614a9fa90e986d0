#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "engine/input/pointer.h"

namespace game {

// Stands on a picture that keeps touches from what lies behind, and tells of them.
class TouchPanel : public engine::Component, public engine::Pressable, public engine::Draggable {
public:
    engine::Event<engine::Pointer> onPressed, onDragged;

    void Pressed(const engine::Pointer& pointer) override { onPressed(pointer); }
    void Dragged(const engine::Pointer& pointer) override { onDragged(pointer); }
};

} // namespace game
