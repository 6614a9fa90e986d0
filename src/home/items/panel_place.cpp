#include "home/items/panel_place.h"

#include "engine/ui/canvas.h"

namespace Decor {

using engine::Vec2;
using engine::Vec3;

void PlaceBeside(engine::ui::RectTransform& panel, Vec2 iconPosition, float distance) {
    engine::SceneObject& object = *panel.object;
    // An icon near the middle bobs, and its thing grows above it: the panel is always below that one.
    const float below = iconPosition.y > -3 ? -distance : distance;
    object.SetPosition({iconPosition.x, iconPosition.y + below, object.Position().z});

    constexpr float margin = 5, counters = 130; // which are seen meanwhile
    const auto canvas = engine::ui::Canvas::Of(object);
    if (!canvas) return;
    const Vec2 most = (canvas->Size() - panel.Size()) / 2.0f - margin;
    const Vec3 place = object.LocalPosition();
    object.SetLocalPosition(
        {engine::Clamp(place.x, -most.x, most.x), engine::Clamp(place.y, -most.y, most.y - counters), 0});
}

} // namespace Decor
