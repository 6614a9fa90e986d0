/*
 * Passes scene changes on to the one manager that entered itself in Created. The manager notes the
 * name and gives both actions to the loading screen's controller. Without a manager, a load is
 * only logged and neither action runs, no scene counts as changing, and the current name is empty.
 */
#include "core/scenes/load_scene.h"

#include "core/basics/singletons.h"
#include "engine/ui/builder.h"

namespace game {

using engine::Ref;

Ref<LoadSceneManager> LoadSceneManager::Instance() { return detail::KnownOf<LoadSceneManager>().instance; }

void LoadSceneManager::Created() { detail::KnownOf<LoadSceneManager>().instance = this; }

void LoadSceneManager::LoadScene(const std::string& sceneName, std::function<void()> preLoadAction,
                                 std::function<void()> postLoadAction) {
    engine::LogInfo("Loading scene {}", sceneName);
    // Noted before the loading starts, so CurrentSceneName already gives the target.
    currentSceneName = sceneName;
    loadingScreenController->StartAnimating(sceneName, std::move(preLoadAction), std::move(postLoadAction));
}

void LoadSceneUtility::LoadScene(const std::string& sceneName, std::function<void()> preLoadAction,
                                 std::function<void()> postLoadAction) {
    if (auto manager = LoadSceneManager::Instance())
        manager->LoadScene(sceneName, std::move(preLoadAction), std::move(postLoadAction));
    else
        engine::LogError("There is no loading screen to load {} behind", sceneName);
}

// Asks the engine, as currentSceneName is empty before the first change and names the target
// during a load.
void LoadSceneUtility::ReloadCurrentScene() { LoadScene(engine::App::Get().scenes.Active().name); }

bool LoadSceneUtility::IsSceneChanging() {
    const auto manager = LoadSceneManager::Instance();
    return manager && manager->loadingScreenController->isChanging;
}

std::string LoadSceneUtility::CurrentSceneName() {
    const auto manager = LoadSceneManager::Instance();
    return manager ? manager->currentSceneName : "";
}

} // namespace game
