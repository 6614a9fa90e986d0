#pragma once

#include "core/sound/sfx_type.h"
#include "engine/component.h"

namespace game {

class NavigationManager;

// The base of the screens on the stack that react to the back key.
class UILayer : public engine::Component {
public:
    bool escToGoBack = false;
    SFXType backSound = SFXType::CancelPress;

    virtual void OnGoBack(NavigationManager& nav); // leaves the screen, if escToGoBack says so
};

} // namespace game
