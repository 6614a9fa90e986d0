/*
 * Links a button to the music or the sound effects setting. A click reads the stored state, sets
 * the opposite, then redraws and plays the press sound.
 */
#include "screens/widgets/toggle_sounds_button.h"

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/sound/audio_setting_interface.h"
#include "core/sound/zv_sound_system.h"

namespace ZVMatch3 {
namespace {

auto& Player() { return game::ZVPlayerSettings::Instance(); }

} // namespace

bool ToggleSoundsButton::IsOff() const {
    return soundType == SoundType::Music ? Player().IsMusicOff() : Player().IsSoundFXOff();
}

void ToggleSoundsButton::SetOff(bool off) {
    if (soundType == SoundType::SoundFx)
        game::AudioSettingInterface::SetSFXEnabled(!off);
    else
        game::AudioSettingInterface::SetMusicEnabled(!off);
}

void ToggleSoundsButton::UpdateVisualState() {
    // Both looks are cleared first, so only the current one remains.
    ZVUtil::Hide(widgetsToHide);
    (IsOff() ? offStyle : onStyle).Apply();
}

void ToggleSoundsButton::ButtonCallback_OnClick() {
    // The switch comes before the redraw, which reads the setting again.
    SetOff(!IsOff());
    UpdateVisualState();
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

} // namespace ZVMatch3
