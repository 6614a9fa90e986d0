#pragma once

#include "engine/component.h"

namespace engine::ui {

// Fades, locks or opens everything below its object at once.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool interactable = true;  // off: buttons and the like don't react, and show it
    bool blocksTouches = true; // off: pointers pass through all of it
    // On: its object comes to rest at scale 1. While that grows or bounces, pictures and letters are drawn
    // once, for the size that lasts.
    bool restsAtOne = false;

    // Whether all groups around an object let it react.
    static bool LetsReact(const SceneObject& object);

    void Enabled() override;
    void Disabled() override;
};

} // namespace engine::ui
