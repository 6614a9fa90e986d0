#pragma once

#include <functional>
#include <string>

#include "core/scenes/loading_screen_controller.h"

namespace game {

// Keeps the loading screen for the whole run.
class LoadSceneManager : public engine::Component {
public:
    static engine::Ref<LoadSceneManager> Instance(); // none before MakeLastingParts

    void LoadScene(const std::string& sceneName, std::function<void()> preLoadAction,
                   std::function<void()> postLoadAction);

    engine::Ref<LoadingScreenController> loadingScreenController;
    std::string currentSceneName; // the last one that was asked for

    void Created() override;
};

extern const engine::Template<LoadSceneManager> LoadSceneManagerTemplate;

// How the game goes from scene to scene: behind the loading screen. The first action runs when it covers the
// old scene, the second when the new one stands and can't be seen yet. Who asks for the load may have gone by
// then, so they hold what they need by value. A load that is asked for during another one follows it.
namespace LoadSceneUtility {

inline const std::string BrightnestSceneName = "BrightnestScene"; // the home, which gets decorated
inline const std::string Match3SceneName = "Match3Game";          // the board

void LoadScene(const std::string& sceneName, std::function<void()> preLoadAction = nullptr,
               std::function<void()> postLoadAction = nullptr);
void ReloadCurrentScene();
bool IsSceneChanging(); // a pop-up that opens now may go with the old scene
// Also while it is still being loaded. Empty before the first change.
std::string CurrentSceneName();

} // namespace LoadSceneUtility
} // namespace game
