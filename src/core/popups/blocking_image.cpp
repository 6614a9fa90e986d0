/*
 * Passes a press on once the game's clock has reached deafUntil.
 */
#include "core/popups/blocking_image.h"

#include "engine/app.h"

namespace Popup {

void BlockingImage::Pressed(const engine::Pointer&) {
    if (engine::App::Get().clock.time >= deafUntil) pointerDownAction();
}

} // namespace Popup
