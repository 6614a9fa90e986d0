/*
 * Keeps the two switches in the settings store and passes each change on to all who play. A switch
 * never set counts as on. The managers may be missing, and are then passed by, while
 * ZVPlayerSettings is told the opposite value, as it keeps what is off.
 */
#include "core/sound/audio_setting_interface.h"

#include "core/inventory/zv_player_settings.h"
#include "core/sound/audio_manager.h"
#include "core/sound/zv_sound_system.h"
#include "engine/settings_store.h"

namespace game {

bool AudioSettingInterface::IsMusicEnabled() { return engine::Settings().Int("music_enabled", 1) == 1; }
bool AudioSettingInterface::IsSFXEnabled() { return engine::Settings().Int("sfx_enabled", 1) == 1; }

void AudioSettingInterface::SetMusicEnabled(bool flag) {
    engine::Settings().SetInt("music_enabled", flag);
    if (auto audio = AudioManager::Instance()) audio->SetMusicEnable(flag);
    ZVPlayerSettings::Instance().SetMusicOff(!flag);
    if (auto sounds = ZVSoundSystem::Instance())
        for (const ZVSoundSystem::Music& music : sounds->musics) music.source->volume = flag ? 1 : 0;
}

void AudioSettingInterface::SetSFXEnabled(bool flag) {
    engine::Settings().SetInt("sfx_enabled", flag);
    if (auto audio = AudioManager::Instance()) audio->SetEffectEnable(flag);
    ZVPlayerSettings::Instance().SetSoundFXOff(!flag);
    // Ends what is heard at this moment; switching on starts nothing.
    if (!flag) ZVSoundSystem::StopSoundFX();
}

} // namespace game
