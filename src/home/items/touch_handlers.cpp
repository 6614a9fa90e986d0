#include "home/items/touch_handlers.h"

#include <cmath>

#include "engine/app.h"

namespace Decor {

void IconTouchHandler::Started() { idlePositionY = object->LocalPosition().y; }

// Each at its own moment, so that they don't swing in step.
void IconTouchHandler::Update() {
    constexpr float swing = 0.35f;
    engine::Vec3 place = object->LocalPosition();
    place.y = idlePositionY + swing * std::sin(place.x + 2 * float(engine::App::Get().clock.time));
    object->SetLocalPosition(place);
}

} // namespace Decor
