/*
 * Loads a scene beside the active one and takes it away again, in routines that wait frame by
 * frame. LoadScene uses the built-in name, or has Download fetch a bundle and takes the name from
 * that; LoadedScene later finds the scene by it. The routines use the members after each wait, so
 * the LoadableScene has to outlive them.
 */
#include "screens/stack/loadable_scene.h"

#include <SDL_platform.h>
#include <filesystem>

#include "engine/app.h"

namespace ZVMatch3 {

using engine::NextFrame;

const std::string& LoadableScene::AssetBundleURL() const {
#if defined(__IPHONEOS__)
    return assetBundleURLIOS;
#elif defined(__MACOSX__)
    return assetBundleURLOSX;
#else
    return assetBundleURLAndroid;
#endif
}

const engine::Scene* LoadableScene::LoadedScene() const {
    const engine::Scenes& scenes = engine::App::Get().scenes;
    // The active scene is passed over, even if it has the same name.
    for (const engine::SceneObject* root : scenes.Roots())
        if (const engine::Scene* scene = root->GetScene();
            scene != &scenes.Active() && scene->name == loadedSceneName)
            return scene;
    return nullptr;
}

// A load that is still running is awaited first; otherwise its scene could appear after the
// cleanup. The bundle goes only when the scene is no longer found.
engine::Routine LoadableScene::UnloadScene() {
    while (sceneLoad && !sceneLoad->isDone) co_await NextFrame{};
    if (sceneLoad && LoadedScene()) {
        engine::App::Get().scenes.Unload(loadedSceneName);
        while (LoadedScene()) co_await NextFrame{};
    }
    sceneLoad = nullptr;
    isSceneLoaded = false;
    if (loadedAssetBundle) loadedAssetBundle->Unload(true);
    loadedAssetBundle = nullptr;
}

engine::Routine LoadableScene::LoadScene(std::shared_ptr<float> progress) {
    loadedSceneName = sceneName;
    if (sceneName.empty()) {
        co_await Download(progress);
        if (!loadedAssetBundle || loadedAssetBundle->ScenePaths().empty()) co_return;
        // Scenes are listed by path, but loaded by bare name: "rooms/garage.scene" becomes
        // "garage". Only the first one counts.
        loadedSceneName = std::filesystem::path(loadedAssetBundle->ScenePaths().front()).stem().string();
    }
    // This own share keeps the load readable in the loop, even if sceneLoad is cleared or replaced
    // meanwhile.
    const auto load = engine::App::Get().scenes.LoadAdditive(loadedSceneName);
    sceneLoad = load;
    while (!load->isDone) {
        *progress = load->progress;
        co_await NextFrame{};
    }
    if (loadedAssetBundle) loadedAssetBundle->Unload(false);
    // After a failure isSceneLoaded isn't set; that is how a caller can tell, as the routine just
    // ends.
    if (load->hasFailed || !LoadedScene()) co_return;
    *progress = 1;
    isSceneLoaded = true;
}

// If it fails, the error is logged and there is no bundle.
engine::Routine LoadableScene::Download(std::shared_ptr<float> progress) {
    const std::string& address = AssetBundleURL();
    // A bundle that the game brings along is loaded at once, without any steps of progress.
    if (address.find("://") == std::string::npos) {
        loadedAssetBundle = engine::Bundle::Load(address);
        co_return;
    }
    const std::shared_ptr<engine::BundleDownload> download = engine::DownloadBundle(address);
    while (!download->isDone) {
        *progress = download->progress;
        co_await NextFrame{};
    }
    if (!download->error.empty()) engine::LogError("{}: {}", address, download->error);
    loadedAssetBundle = download->bundle;
}

} // namespace ZVMatch3
