#pragma once

#include "engine/component.h"
#include "match3/board/interfaces/board_screen.h"

namespace ZVMatch3 {

// Shakes the main camera. It stands on the board, which hides with it.
class BoardCameraShaker : public engine::Component, public CameraShaker {
public:
    void Shake(const CameraShakeSettings& settings, float scale) override;
};

} // namespace ZVMatch3
