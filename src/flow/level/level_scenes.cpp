/*
 * Changes between the home and the board's scene. Both ways pass Leave to the loader as the step
 * before the old scene goes; LoadBoard also fades the audio and adds a step that starts the stage
 * once the new scene is there.
 */
#include "flow/level/level_scenes.h"

#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "core/sound/zv_sound_system.h"
#include "flow/level/match3_game_main.h"
#include "match3/board/interfaces/board_listeners.h"

namespace game {
namespace {

// Before the old scene goes.
void Leave() {
    const auto& leavingBoard = ZVMatch3::BoardListeners::Instance().leavingBoard;
    // The listener is called just when the board's scene is the active one, which includes loading
    // the board again from itself.
    if (leavingBoard && engine::App::Get().scenes.Active().name == LoadSceneUtility::Match3SceneName)
        leavingBoard();
    if (auto popups = Popup::PopupSystem::Instance()) popups->CloseAllPopupsImmediately();
    ZVSoundSystem::Stop();
}

} // namespace

void LoadBoard(const ZVMatch3::Match3GameParams& params) {
    const auto leave = [] {
        Leave();
        if (auto audio = AudioManager::Instance()) audio->CrossOut(2, true);
    };
    // A copy of params, because the caller's may be a temporary that is gone when the scene has
    // loaded.
    LoadSceneUtility::LoadScene(LoadSceneUtility::Match3SceneName, leave, [params] {
        if (auto main = ZVMatch3::Match3GameMain::Instance()) main->StartGame(params);
    });
}

void LoadHome() { LoadSceneUtility::LoadScene(LoadSceneUtility::BrightnestSceneName, Leave); }

} // namespace game
