#include "core/popups/blocking_image.h"

#include "engine/app.h"

namespace Popup {

void BlockingImage::Pressed(const engine::Pointer&) {
    if (engine::App::Get().clock.time < deafUntil) return;
    const engine::Callback<> action = pointerDownAction; // it may be given another one
    action();
}

} // namespace Popup
