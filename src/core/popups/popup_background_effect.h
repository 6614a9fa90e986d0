#pragma once

#include "engine/component.h"

namespace Popup {

// What lies between the game and the pop-ups: see PopupDarkEffect and PopupBlurEffect.
class PopupBackgroundEffect : public engine::Component {
public:
    float enabledDuration = 0.25f, disabledDuration = 0.25f; // seconds in which it comes and goes

    virtual void SetActive(bool flag) = 0;
    virtual void SetActiveImmediately(bool flag) = 0;
    virtual bool IsActive() const = 0;
};

} // namespace Popup
