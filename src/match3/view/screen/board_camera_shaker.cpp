/*
 * Hands a board shake to a shake component on the main camera's object, which is added on first
 * use; without a main camera nothing happens.
 */
#include "match3/view/screen/board_camera_shaker.h"

#include "engine/draw/camera.h"
#include "engine/draw/camera_shake.h"
#include "match3/board/settings/general_settings.h"

namespace ZVMatch3 {

void BoardCameraShaker::Shake(const CameraShakeSettings& settings, float scale) {
    const auto camera = engine::Camera::Main();
    if (!camera) return;
    auto shake = camera->object->Get<engine::CameraShake>();
    if (!shake) shake = camera->object->Add<engine::CameraShake>();
    // Only the magnitude is scaled: 2 at a scale of 0.5 becomes 1, while the fade times stay.
    shake->Add({.magnitude = settings.magnitude * scale,
                .roughness = settings.roughness,
                .fadeInTime = settings.fadeInTime,
                .fadeOutTime = settings.fadeOutTime,
                .positionInfluence = settings.posInfluence,
                .rotationInfluence = settings.rotInfluence});
}

} // namespace ZVMatch3
