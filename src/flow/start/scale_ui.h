#pragma once

#include "engine/component.h"
#include "engine/math.h"

namespace game {

// Fits a picture that was drawn for one shape of screen to that of the device.
class ScaleUI : public engine::Component {
public:
    engine::Vec2 referenceResolution{1920, 1080};
    bool scaleUp = false; // larger on wider screens, unless it is enlarged already; else smaller

    void Started() override;
};

} // namespace game
