#include "screens/widgets/toggle_sounds_button.h"

#include <algorithm>

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"

namespace ZVMatch3 {

namespace {

auto& Player() { return game::ZVPlayerSettings::Instance(); }

} // namespace

bool ToggleSoundsButton::IsOff() const {
    return soundType == SoundType::Music ? Player().IsMusicOff() : Player().IsSoundFXOff();
}

void ToggleSoundsButton::SetOff(bool off) {
    if (soundType == SoundType::SoundFx) return Player().SetSoundFXOff(off);
    Player().SetMusicOff(off);
    ZVSoundSystem::Play(MusicType::MainMenuMusic);
    const auto sounds = ZVSoundSystem::Instance(); // the live game's settings have changed them too
    for (size_t i = 0; sounds && i < std::min<size_t>(2, sounds->musics.size()); i++)
        sounds->musics[i].source->volume = off ? 0 : 1;
}

void ToggleSoundsButton::UpdateVisualState() {
    ZVUtil::Hide(widgetsToHide);
    (IsOff() ? offStyle : onStyle).Apply();
}

void ToggleSoundsButton::ButtonCallback_OnClick() {
    SetOff(!IsOff());
    UpdateVisualState();
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

} // namespace ZVMatch3
