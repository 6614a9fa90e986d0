#pragma once

#include "engine/component.h"

namespace ZVMatch3 {

// On a background: it becomes as large as its canvas, and keeps its shape.
class BackgroundFitCamera : public engine::Component {
public:
    void Started() override;
};

} // namespace ZVMatch3
