#include "core/lasting_parts.h"

#include "core/audio_manager.h"
#include "core/load_scene.h"
#include "core/popup_language.h"
#include "core/popup_system.h"
#include "core/zv_sound_system.h"

namespace game {

void MakeLastingParts() {
    Popup::AddPopup(PopupType::PopupLanguage, PopupLanguageTemplate);
    engine::SceneObject* forGood = engine::App::Get().scenes.surviving.root;
    engine::Instantiate(AudioManagerTemplate, forGood);
    engine::Instantiate(ZVSoundSystemTemplate, forGood);
    engine::Instantiate(Popup::PopupSystemTemplate, forGood);
    engine::Instantiate(LoadSceneManagerTemplate, forGood);
}

} // namespace game
