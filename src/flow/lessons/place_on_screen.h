#pragma once

#include <optional>

#include "engine/scene_object.h"

namespace game {

// The part of the screen that a thing covers, in pixels: the rectangle of a UI thing, else the sprite on it
// or below it. `padding` is how much larger it is taken to be, in units of the world in which it stands. None
// if the thing is gone, hidden, or nothing that can be seen.
std::optional<engine::Rect> PlaceOnScreen(engine::Ref<engine::SceneObject> thing,
                                          engine::Vec2 padding = {0, 0});

} // namespace game
