#pragma once

#include "core/sound/zv_sound_system.h"

namespace game {

// A sound for a button: .OnClick(player, &SoundPlayer::ButtonCallback_OnClick)
class SoundPlayer : public engine::Component {
public:
    SFXType soundType = SFXType::ButtonPress;

    void ButtonCallback_OnClick() { ZVSoundSystem::Play(soundType); }
};

// Heard whenever its object appears.
class PlaySoundOnEnable : public engine::Component {
public:
    SFXType soundType = SFXType::ButtonPress;

    void Enabled() override { ZVSoundSystem::Play(soundType); }
};

} // namespace game
