#pragma once

#include "core/inventory/rooms_backend.h"
#include "engine/bundle.h"
#include "engine/scenes.h"
#include "rewards/gift.h"

namespace ZVMatch3 {

// How much of a room or a car the player has.
struct RoomProgressState {
    int completed = 0, total = 0;

    bool IsPassed() const { return completed >= total; }

    // From 0 to 1, as if so many had not been completed yet.
    float Progress(int removeCompleted = 0) const {
        return total > 0 ? engine::Clamp01(float(completed - removeCompleted) / float(total)) : 0;
    }
};

// A room or a car, as a list of them knows it: a scene of its own, built in or downloaded, which stands
// beside the screens while it is loaded.
struct LoadableScene {
    std::string name;      // also of its saved record
    std::string sceneName; // of a built-in one; empty: it is downloaded
    std::string displayName, description;
    // Where its bundle is; without "://" the name of one that the game brings along.
    std::string assetBundleURLOSX, assetBundleURLAndroid, assetBundleURLIOS;
    std::string cardSprite;
    GiftsDefinition giftDefinition; // for completing it

    bool isSceneLoaded = false;
    std::string loadedSceneName;
    std::shared_ptr<engine::Bundle> loadedAssetBundle;
    std::shared_ptr<engine::SceneLoad> sceneLoad; // the last; it goes on if whoever asked for it is gone

    const std::string& AssetBundleURL() const;

    game::RoomsBackend::RoomAccessor RoomAccessor() const {
        return game::RoomsBackend::Instance().GetRoom(name);
    }

    bool IsPassed() const { return RoomAccessor().IsPassed(); }

    // Each ends when that has happened, or has failed. `progress` goes from 0 to 1, of the download, then of
    // the scene.
    engine::Routine LoadScene(std::shared_ptr<float> progress);
    engine::Routine UnloadScene();

    // The first one on a root of its scene.
    template <class T>
    engine::Ref<T> FindInScene() const {
        if (const engine::Scene* scene = LoadedScene())
            for (const engine::SceneObject* root : scene->root->Children())
                if (auto found = root->Get<T>()) return found;
        return {};
    }

    FIELDS(name, sceneName, displayName, description, assetBundleURLOSX, assetBundleURLAndroid,
           assetBundleURLIOS, cardSprite, giftDefinition)

private:
    const engine::Scene* LoadedScene() const;
    engine::Routine Download(std::shared_ptr<float> progress);
};

} // namespace ZVMatch3
