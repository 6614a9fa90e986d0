#pragma once

// The player's switches for music and sounds: applied everywhere, and kept in the settings store as
// "music_enabled" and "sfx_enabled".
namespace game::AudioSettingInterface {

bool IsMusicEnabled(); // until the player turns it off
bool IsSFXEnabled();
void SetMusicEnabled(bool flag);
void SetSFXEnabled(bool flag);

} // namespace game::AudioSettingInterface
