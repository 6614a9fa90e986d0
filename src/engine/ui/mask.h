#pragma once

#include "engine/component.h"

namespace engine::ui {

// What stands below its object can be seen, and touched, only inside its rectangle. The rectangle stands
// straight on the screen.
class Mask : public Component {
public:
    void Enabled() override;
    void Disabled() override;
};

} // namespace engine::ui
