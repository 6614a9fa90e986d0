/*
 * Turns two opposite corners of a thing from world units into a rectangle in screen pixels,
 * through the camera that shows the thing.
 */
#include "flow/lessons/place_on_screen.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/ui/canvas.h"

namespace game {

using engine::Camera;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;

std::optional<engine::Rect> PlaceOnScreen(Ref<engine::SceneObject> thing, Vec2 padding) {
    if (!thing || !thing->IsActive()) return {};
    Ref<Camera> camera = Camera::Main();
    Vec3 low, high;
    if (const auto* rect = engine::ui::RectTransform::Of(*thing)) {
        // A canvas may be shown by a camera other than the main one, and its corners mean nothing
        // to the main one then.
        if (auto canvas = engine::ui::Canvas::Of(*thing); canvas && canvas->ShownBy())
            camera = canvas->ShownBy();
        const auto corners = rect->WorldCorners();
        low = corners[0];
        high = corners[2];
    } else if (auto sprite = thing->InChildren<engine::SpriteRenderer>()) {
        const engine::Bounds bounds = sprite->WorldBounds();
        low = bounds.min;
        high = bounds.max;
    } else {
        return {};
    }
    if (!camera) return {};
    // Half goes to each side: a padding of {2, 1} moves each corner by 1 and 0.5.
    const Vec3 margin(padding / 2.0f, 0);
    const Vec2 from = camera->WorldToScreen(low - margin), to = camera->WorldToScreen(high + margin);
    return engine::Rect{from.x, from.y, to.x - from.x, to.y - from.y};
}

} // namespace game
