/*
 * Bobs an item's icon around the height it had at the start, and holds that height between two
 * rows of buttons. The limits are worked out anew in each frame from camera and canvas, so a
 * change of the screen's shape is followed at once.
 */
#include "home/items/touch_handlers.h"

#include <cmath>

#include "engine/app.h"
#include "engine/draw/sprite_renderer.h"

namespace Decor {

constexpr float Swing = 0.35f;

void IconTouchHandler::Started() { idlePositionY = object->LocalPosition().y; }

float IconTouchHandler::BetweenButtons(float y) const {
    constexpr float topRow = 146, bottomRow = 158; // in units of the canvas
    const auto camera = engine::Camera::Main();
    const auto picture = object->Get<engine::SpriteRenderer>();
    if (!buttons || !camera || !picture) return y;
    const float unit = 2 * camera->size / buttons->Size().y, middle = camera->object->Position().y;
    const engine::Rect shape = picture->LocalRect();
    // Swing is added below and taken off above, so that even the turning points of the bobbing
    // stay clear of the buttons.
    const float lowest = middle - camera->size + bottomRow * unit - shape.y + Swing,
                highest = middle + camera->size - topRow * unit - shape.Max().y - Swing;
    // If the rows leave too little space and lowest exceeds highest, lowest wins.
    return std::max(lowest, std::min(y, highest));
}

// Each at its own moment, so that they don't swing in step.
void IconTouchHandler::Update() {
    engine::Vec3 place = object->LocalPosition();
    place.y =
        BetweenButtons(idlePositionY) + Swing * std::sin(place.x + 2 * float(engine::App::Get().clock.time));
    object->SetLocalPosition(place);
}

} // namespace Decor
