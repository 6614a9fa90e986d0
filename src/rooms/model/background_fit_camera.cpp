/*
 * Scales a background once, when it starts, so that it covers its whole canvas.
 */
#include "rooms/model/background_fit_camera.h"

#include <algorithm>

#include "engine/ui/canvas.h"
#include "engine/ui/rect_transform.h"

namespace ZVMatch3 {

void BackgroundFitCamera::Started() {
    auto& rect = engine::ui::RectTransform::On(*object);
    const engine::Vec2 times = engine::ui::Canvas::Of(*object)->Size() / rect.Size();
    // The larger ratio covers both sides: 100 x 50 on a 200 x 200 canvas gives 2 and 4, so it
    // becomes 400 x 200.
    rect.SetSize(rect.Size() * std::max(times.x, times.y));
}

} // namespace ZVMatch3
