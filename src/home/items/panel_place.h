#pragma once

#include "engine/ui/rect_transform.h"

namespace Decor {

// Puts a panel beside something in the room that is so high: below it in the upper half, else above it, and
// wholly on the screen.
void PlaceBeside(engine::ui::RectTransform& panel, engine::Vec2 middle, float height);

} // namespace Decor
