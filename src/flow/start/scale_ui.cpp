/*
 * Scales the object once at the start, in width and height alike, by comparing the reference's
 * aspect with the screen's.
 */
#include "flow/start/scale_ui.h"

#include "engine/draw/screen.h"
#include "engine/scene_object.h"

namespace game {

void ScaleUI::Started() {
    const engine::Screen& screen = engine::Screen::Get();
    const float aspect = float(screen.width) / float(screen.height);
    const float ratio = referenceResolution.x / referenceResolution.y / aspect;
    const engine::Vec3 scale = object->LocalScale();
    // With 1920x1080 as reference, a 2400x1080 screen gives a ratio of 0.8; scaleUp turns that
    // into 1.25 for a scale of 1 or less.
    const float by = !scaleUp || scale.x > 1 ? ratio : 1 / ratio;
    object->SetLocalScale({scale.x * by, scale.y * by, scale.z});
}

} // namespace game
