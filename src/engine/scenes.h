#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/routine.h"
#include "engine/scene_object.h"

namespace engine {

class Builder;

// A loaded scene: what hangs below its invisible root.
class Scene {
public:
    explicit Scene(std::string name);

    const std::string name;
    SceneObject* root;
};

// A load under way. It is done when the creation and start hooks of the new scene have run.
struct SceneLoad {
    std::string name;
    std::function<void(Builder&)> recipe;
    bool isAdditive = false;
    bool allowActivation = true; // held back while false, at a progress of 0.9
    float progress = 0;
    bool isDone = false, hasFailed = false;

    Until UntilDone() const {
        return {[this] { return isDone; }};
    }
};

// The scenes the app knows, and those that are loaded.
class Scenes {
public:
    using Recipe = std::function<void(Builder&)>;

    Scenes();
    ~Scenes();

    void Register(std::string name, Recipe recipe);
    void Forget(const std::string& name); // loads that were asked for before still come
    bool Knows(const std::string& name) const;
    const std::string& First() const { return known.at(0).name; } // that was registered

    // The change comes at the end of a frame, one load after the other. An unknown name fails, is logged, and
    // leaves everything as it is.
    std::shared_ptr<SceneLoad> Load(const std::string& name);
    std::shared_ptr<SceneLoad> Load(int index); // in the order of registration
    std::shared_ptr<SceneLoad> LoadAdditive(const std::string& name);
    void Unload(const std::string& name); // an additive one, at the end of the frame
    // At once, as the app and the tests begin.
    void LoadNow(const std::string& name);

    Scene& Active() const { return *loaded.front(); }
    const std::vector<SceneObject*>& Roots() const { return roots; }

    Scene surviving; // what stays when another scene is loaded

    // For the app's frame.
    void Change();
    void ReportDone();
    void DestroyAll();

private:
    std::shared_ptr<SceneLoad> Ask(const std::string& name, bool isAdditive);
    void Enter(const std::string& name, const Recipe& recipe, bool isAdditive);
    Recipe Find(const std::string& name) const;
    void ListRoots();

    struct Known {
        std::string name;
        Recipe recipe;
    };
    std::vector<Known> known;
    std::vector<std::unique_ptr<Scene>> loaded; // the active one first
    std::vector<SceneObject*> roots;
    std::vector<std::shared_ptr<SceneLoad>> loads, entered;
    std::vector<std::string> unloads;
};

} // namespace engine
