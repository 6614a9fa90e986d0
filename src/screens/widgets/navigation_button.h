#pragma once

#include <string>

#include "core/sound/sfx_type.h"
#include "engine/component.h"

namespace ZVMatch3 {

// On a button that leads to a screen of the stack, or back.
class NavigationButton : public engine::Component {
public:
    enum class ActionType { Push = 0, PushModal = 1, Pop = 2 };
    ActionType action = ActionType::Push;
    std::string screenName; // one that the stack doesn't know isn't opened
    SFXType pressSound = SFXType::ButtonPress;

    void ButtonCallback_OnClick();
    static void exitRoom(); // to the free coins
};

} // namespace ZVMatch3
