#pragma once

#include "engine/ui/rect_transform.h"

namespace Decor {

// Puts a panel beside the icon of an item: below it in the upper half of the room, else above it, so many
// units of the world away, and wholly on the screen.
void PlaceBeside(engine::ui::RectTransform& panel, engine::Vec2 iconPosition, float distance);

} // namespace Decor
