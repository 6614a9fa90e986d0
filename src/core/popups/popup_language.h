/*
 * Declares the pop-up that ties buttons to languages. Showing and closing are left to the base's
 * animations, and both a choice and the close button end in CloseInternal.
 */
#pragma once

#include <vector>

#include "core/player/language_type.h"
#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "engine/ui/button.h"

namespace game {

// Lets the player choose the language of the game.
class PopupLanguage : public Popup::PopupBase {
public:
    // Filled by the recipe, in the order of its table.
    struct LanguageButton {
        LanguageType language;
        engine::Ref<engine::ui::Button> button;
    };
    std::vector<LanguageButton> languageButtons;

    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void SelectLanguage(LanguageType language);
    void CloseButtonPress() { CloseInternal(); }
};

extern const engine::Template<PopupLanguage> PopupLanguageTemplate;

} // namespace game
