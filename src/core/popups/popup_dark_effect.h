#pragma once

#include "core/popups/popup_background_effect.h"
#include "engine/template.h"
#include "engine/ui/image.h"

namespace game {

// Darkens the game behind the pop-ups.
class PopupDarkEffect : public Popup::PopupBackgroundEffect {
public:
    engine::Ref<engine::ui::Image> image; // covers the screen
    engine::Color enabledColor{0, 0, 0, 0.647f}, disabledColor{0, 0, 0, 0};

    void SetActive(bool flag) override; // goes on from how dark it is
    void SetActiveImmediately(bool flag) override;
    bool IsActive() const override;

    void Update() override;

private:
    bool isDarkening = false;
    float darkness = 0; // from 0 to 1
};

extern const engine::Template<PopupDarkEffect> PopupDarkEffectTemplate;

} // namespace game
