#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"

namespace game {

// Asks whether to leave the game.
class PopupQuitGame : public Popup::PopupBase {
public:
    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override;

    void QuitButtonPress();
    void ResumeButtonPress() { CloseInternal(); }
};

extern const engine::Template<PopupQuitGame> PopupQuitGameTemplate;

} // namespace game
