/*
 * A button for one of two sound settings, chosen by soundType; it keeps no state of its own, so
 * Enabled reads the setting again each time the button appears.
 */
#pragma once

#include "core/scenes/visibility_helper.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Switches music or sound effects off and on.
class ToggleSoundsButton : public engine::Component {
public:
    enum class SoundType { Music = 0, SoundFx = 1 };
    SoundType soundType = SoundType::Music;
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide;
    VisualStyleSet onStyle, offStyle;

    bool IsOff() const;
    void SetOff(bool off);
    void UpdateVisualState();
    void ButtonCallback_OnClick();
    void Enabled() override { UpdateVisualState(); }
};

} // namespace ZVMatch3
