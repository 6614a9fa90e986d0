/*
 * Keeps a registry of named recipes and the list of loaded scenes built from them. Requests only
 * queue: Change first carries out the unloads, then at most the front load, and ReportDone later
 * marks as done what Change entered. LoadNow skips the queue and goes straight to Enter, where
 * both ways meet. Until the final teardown, ListRoots follows each change of the loaded list, so
 * the flat list of roots stays in step.
 */
#include "engine/scenes.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/lists.h"
#include "engine/template.h"

namespace engine {

// The root takes the member name, not the emptied parameter, which works because name is declared
// before root.
Scene::Scene(std::string n) : name(std::move(n)), root(new SceneObject(name, nullptr)) {
    root->rootOf = this;
    root->isAwake = true;
}

Scenes::Scenes() : surviving("surviving") {
    loaded.push_back(std::make_unique<Scene>("empty"));
    ListRoots();
}

Scenes::~Scenes() = default;

void Scenes::ListRoots() {
    roots = {surviving.root};
    for (const auto& scene : loaded) roots.push_back(scene->root);
}

void Scenes::Register(std::string name, Recipe recipe) {
    if (Known* same = FindIn(known, name, &Known::name))
        same->recipe = std::move(recipe);
    else
        known.push_back({std::move(name), std::move(recipe)});
}

void Scenes::Forget(const std::string& name) {
    std::erase_if(known, [&](const Known& k) { return k.name == name; });
}

Scenes::Recipe Scenes::Find(const std::string& name) const {
    const Known* found = FindIn(known, name, &Known::name);
    return found ? found->recipe : nullptr;
}

// A name registered with an empty function counts as unknown, here and in Ask.
bool Scenes::Knows(const std::string& name) const { return Find(name) != nullptr; }

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name) { return Ask(name, false); }

std::shared_ptr<SceneLoad> Scenes::Load(int index) {
    // With three scenes known, index 3 becomes the name "number 3", so a bad index fails in Ask
    // like an unknown name.
    const bool exists = index >= 0 && index < int(known.size());
    return Ask(exists ? known[index].name : "number " + std::to_string(index), false);
}

std::shared_ptr<SceneLoad> Scenes::LoadAdditive(const std::string& name) { return Ask(name, true); }

std::shared_ptr<SceneLoad> Scenes::Ask(const std::string& name, bool isAdditive) {
    auto load = std::make_shared<SceneLoad>();
    load->name = name;
    load->isAdditive = isAdditive;
    load->recipe = Find(name);
    if (load->recipe) {
        loads.push_back(load);
    } else {
        LogError("There is no scene {}", name);
        // Done as well as failed, so that whoever waits on UntilDone isn't held forever.
        load->hasFailed = load->isDone = true;
    }
    return load;
}

void Scenes::Unload(const std::string& name) { unloads.push_back(name); }

void Scenes::LoadNow(const std::string& name) {
    if (Recipe recipe = Find(name))
        Enter(name, recipe, false);
    else
        LogError("There is no scene {}", name);
}

void Scenes::Change() {
    for (const std::string& name : std::exchange(unloads, {})) {
        // The search skips the first scene, so the active one can't be unloaded by name; loaded
        // must not be empty here.
        const auto found =
            std::find_if(loaded.begin() + 1, loaded.end(), [&](const auto& s) { return s->name == name; });
        if (found == loaded.end()) continue;
        App::Get().lifecycle.DestroyTogether({(*found)->root});
        loaded.erase(found);
        ListRoots();
    }
    if (loads.empty()) return;
    const std::shared_ptr<SceneLoad> next = loads.front();
    next->progress = std::max(next->progress, 0.9f);
    // A held load stays at the front and keeps those behind it waiting too.
    if (!next->allowActivation) return;
    loads.erase(loads.begin());
    Enter(next->name, next->recipe, next->isAdditive);
    entered.push_back(next);
}

void Scenes::ReportDone() {
    for (const auto& load : std::exchange(entered, {})) {
        load->progress = 1;
        load->isDone = true;
    }
}

void Scenes::Enter(const std::string& name, const Recipe& recipe, bool isAdditive) {
    // The surviving scene isn't in loaded, so it outlasts a load that isn't additive.
    if (!isAdditive) {
        std::vector<SceneObject*> old;
        for (const auto& scene : loaded) old.push_back(scene->root);
        App::Get().lifecycle.DestroyTogether(old);
        loaded.clear();
    }
    loaded.push_back(std::make_unique<Scene>(name));
    Scene& scene = *loaded.back();
    ListRoots();
    // The whole scene is built before its first hook runs.
    Nursery nursery;
    Builder builder(nursery.Object());
    Guard("a scene's recipe", [&] { recipe(builder); });
    nursery.MoveAll(*scene.root);
}

void Scenes::DestroyAll() {
    std::vector<SceneObject*> all;
    for (const auto& scene : loaded) all.push_back(scene->root);
    all.push_back(surviving.root);
    App::Get().lifecycle.DestroyTogether(all);
    loaded.clear();
    roots.clear();
}

} // namespace engine
