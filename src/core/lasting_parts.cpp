/*
 * Sets up the sorting layers, registers the language pop-up and puts the long-lived managers into
 * the scene that survives.
 */
#include "core/lasting_parts.h"

#include "core/popups/popup_language.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "core/sound/zv_sound_system.h"
#include "engine/draw/sorting.h"

namespace game {

void MakeLastingParts() {
    engine::SetSortingLayers({"Default", "Icon", "GameEffect", "UI"});
    Popup::AddPopup(PopupType::PopupLanguage, PopupLanguageTemplate);
    // A common parent in the surviving scene keeps these four objects alive when the game changes
    // to another scene.
    engine::SceneObject* forGood = engine::App::Get().scenes.surviving.root;
    engine::Instantiate(AudioManagerTemplate, forGood);
    engine::Instantiate(ZVSoundSystemTemplate, forGood);
    engine::Instantiate(Popup::PopupSystemTemplate, forGood);
    engine::Instantiate(LoadSceneManagerTemplate, forGood);
}

} // namespace game
