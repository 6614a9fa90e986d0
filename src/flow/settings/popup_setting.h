#pragma once

#include <string>

#include "core/popups/popup_base.h"
#include "core/popups/tab_group.h"
#include "engine/motion/tween.h"
#include "engine/template.h"
#include "engine/ui/button.h"

namespace game {

// Music, sounds, the language, and ways to the outside. In a level it also begins that anew, or leaves it for
// the room or car; elsewhere it leaves the game.
class PopupSetting : public Popup::PopupBase {
public:
    const engine::Sprite *musicEnabledSprite = nullptr, *musicDisabledSprite = nullptr;
    const engine::Sprite *sfxEnabledSprite = nullptr, *sfxDisabledSprite = nullptr;
    engine::Ref<engine::ui::Button> musicButton, sfxButton, quitButton, replayButton, languageButton;
    engine::Ref<TabGroup> tabGroup; // may be missing

    void Show() override;
    bool CanClose() const override { return canClose && !lastToAppear.IsRunning(); }
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

    void ToggleMusic();
    void ToggleSFX();
    void Replay();
    void LanguageButtonPress();
    void SelectJewelPress();
    void LikeFbButton();
    void subYoutubeButton();
    void TermsOfUse();
    void SupportButton();
    void SaveProgress();
    void QuitGame();
    void ClosePressed() { CloseInternal(); }

    void Enabled() override;

private:
    void ShowSwitches() const;

    bool musicEnabled = true, sfxEnabled = true;
    bool replayEnabled = false; // on the board
    engine::Tween lastToAppear;
};

// A text as it stands in a link: whatever isn't plain is written as its number, a blank as "%20".
std::string MyEscapeURL(const std::string& url);

extern const engine::Template<PopupSetting> PopupSettingTemplate;

} // namespace game
