/*
 * Shakes the camera, with the general settings' own shake unless the caller brings another.
 */
#include "match3/board/match3_game.h"
#include "match3/board/match3_settings.h"

// What the whole board shows.

namespace ZVMatch3 {

void Match3Game::ShakeCamera() { ShakeCamera(Settings().generalSettings.shakeSettings); }

void Match3Game::ShakeCamera(const CameraShakeSettings& shakeSettings) {
    const float scale = Settings().generalSettings.shakeScale;
    // A scale of 0 or less in the settings turns all shaking off.
    if (cameraShaker && scale > 0) cameraShaker->Shake(shakeSettings, scale);
}

} // namespace ZVMatch3
