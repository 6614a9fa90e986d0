#pragma once

#include "core/popups/popup_pieces.h"

// The settings: a chest of drawers. On it a radio plays the music and an alarm clock makes the sounds.
namespace game {

struct SettingsLook {
    // Their icons show the state: "icons/music_on", "icons/music_off", "icons/sound_on", "icons/sound_off".
    engine::Ref<engine::ui::Button> musicButton, sfxButton;
    // Each is a drawer of the chest.
    engine::Ref<engine::ui::Button> languageButton, jewelButton, likeButton, channelButton, termsButton,
        supportButton, saveButton;
    engine::Ref<engine::ui::Button> replayButton, quitButton; // at one place: show one of them
    engine::Ref<engine::ui::Button> close;
};
SettingsLook AddSettingsLook(const engine::ui::Builder& place);

} // namespace game
