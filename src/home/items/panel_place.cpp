/*
 * Converts a place in the room to the canvas, lets the panel's near edge touch it, and then limits
 * the panel's middle so that the whole panel stays in view.
 */
#include "home/items/panel_place.h"

#include "engine/ui/canvas.h"

namespace Decor {

using engine::Vec2;

void PlaceBeside(engine::ui::RectTransform& panel, Vec2 middle, float height) {
    engine::SceneObject& object = *panel.object;
    const auto canvas = engine::ui::Canvas::Of(object);
    if (!canvas) return;
    const float side = middle.y > -1 ? -1 : 1; // below an icon in the middle, though it bobs
    const Vec2 edge(canvas->object->ToLocal({middle.x, middle.y + side * height / 2, 0}));

    constexpr float margin = 5, counters = 130; // which are seen meanwhile
    // How far the panel's middle may be from the canvas's. Upwards, 130 less is allowed, which
    // keeps the counters free.
    const Vec2 most = (canvas->Size() - panel.Size()) / 2.0f - margin;
    object.SetLocalPosition({engine::Clamp(edge.x, -most.x, most.x),
                             engine::Clamp(edge.y + side * panel.Size().y / 2, -most.y, most.y - counters),
                             0});
}

} // namespace Decor
