#pragma once

#include <vector>

#include "engine/draw/camera.h"

// Phones are between 4:3 and 21:9. How large a canvas is on this one says ui::Canvas::Size().
namespace game {

// Gives cameras the size at which a room fits the screen: no more is seen than `maxCameraRatio` shows at
// `minCameraOrthoSize`, and never more than `maxCameraOrthoSize` upwards and downwards.
struct CameraFit {
    float maxCameraOrthoSize = 35;
    engine::Vec2 maxCameraRatio{21, 9};
    float minCameraOrthoSize = 25;
};

class CameraSetup : public engine::Component {
public:
    CameraFit fit;
    std::vector<engine::Ref<engine::Camera>> cameras;

    void Execute() { Execute(fit); }
    void Execute(const CameraFit& other); // a room may bring its own
    void Update() override { Execute(); } // a window may change its shape
};

// On a picture: it is always just large enough to cover its canvas, and keeps its proportions.
class BackgroundFitCamera : public engine::Component {
public:
    void Started() override;
    void Update() override;

private:
    engine::Vec2 size{0}, covered{0}; // the picture's own, and the canvas that it was fitted to
};

// On a sprite: it is stretched over all that the main camera sees.
class ResizeSpriteToFitScreen : public engine::Component {
public:
    void Enabled() override;
};

} // namespace game

namespace ZVMatch3 {
using game::BackgroundFitCamera;
}
