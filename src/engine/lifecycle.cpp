/*
 * Takes components through their hooks: Created, Enabled, Started, the updates, Disabled,
 * Destroyed. Flags on a component record how far it has come and are set before the hook runs, so
 * that a hook which calls back in here doesn't run twice. Destroying goes in steps: DestroyLater
 * marks and queues, DestroyAsked ends and detaches, FreeMemory lets the memory go. The lists of
 * components to start and to update hold plain pointers, which is why ended components stay in
 * memory until FreeMemory has cleared those lists of them.
 */
#include "engine/lifecycle.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/scene_object.h"

namespace engine {

Lifecycle::~Lifecycle() = default;

void Lifecycle::Wake(SceneObject& tree) {
    std::vector<SceneObject*> objects;
    tree.CollectTree(objects);
    // The whole tree is awake before the first hook runs, hidden objects included: Activate passes
    // over what isn't awake, and those may be shown later.
    for (SceneObject* o : objects) o->isAwake = true;
    if (tree.IsActive()) Activate(tree);
}

void Lifecycle::Activate(SceneObject& tree) {
    if (isEnding) return;
    std::vector<SceneObject*> objects;
    tree.CollectTree(objects);
    // Gathered before any hook runs, since a hook may add objects or components and so change the
    // lists walked here. Two passes then take Created through the whole list before Enabled
    // begins.
    std::vector<Component*> all;
    for (SceneObject* o : objects)
        if (o->isActive && o->isAwake)
            for (const auto& component : o->components) all.push_back(component.get());
    // Whoever was active when the tree woke is created, even if another's hook has hidden it meanwhile.
    for (Component* component : all) Create(*component);
    for (Component* component : all) Enable(*component);
}

void Lifecycle::Activate(Component& added) {
    if (isEnding) return;
    Create(added);
    Enable(added);
}

void Lifecycle::Create(Component& component) {
    if (component.isCreated || component.isEnded || IsDying(component)) return;
    component.isCreated = true;
    if (component.hasUpdate) updated.push_back(&component);
    if (component.hasLateUpdate) lateUpdated.push_back(&component);
    Guard("Created", [&] { component.Created(); });
}

void Lifecycle::Enable(Component& component) {
    if (!component.isCreated || component.isEnabled || component.isEnded || IsDying(component)) return;
    if (!component.isSetEnabled || !component.object->isActive) return;
    component.isEnabled = true;
    // If it is disabled and enabled again before its start, it stands here twice; StartHooks
    // passes over the second by isStarted.
    if (!component.isStarted) toStart.push_back(&component);
    Guard("Enabled", [&] { component.Enabled(); });
}

void Lifecycle::Disable(Component& component) {
    if (!component.isEnabled) return;
    component.isEnabled = false;
    Guard("Disabled", [&] { component.Disabled(); });
}

bool Lifecycle::IsDying(const Component& component) { return component.isDying || component.object->isDying; }

void Lifecycle::StartHooks() {
    // By index and with the size read anew each time, as a Started hook may enable others: the
    // list can move in memory, and newcomers are started in the same run.
    for (size_t i = 0; i < toStart.size(); i++) {
        Component& component = *toStart[i];
        if (component.isStarted || !component.isEnabled || IsDying(component)) continue;
        component.isStarted = true;
        Guard("Started", [&] { component.Started(); });
    }
    // Those under a dying parent may yet be moved away from it.
    std::erase_if(toStart, [](const Component* c) { return c->isStarted || !c->isEnabled; });
}

// Whoever joins the list meanwhile has its turn in the next frame.
void Lifecycle::CallEach(const std::vector<Component*>& list, const char* name, void (Component::*hook)()) {
    for (size_t i = 0, count = list.size(); i < count; i++) {
        Component& component = *list[i];
        if (component.isEnabled && component.isStarted && !IsDying(component))
            Guard(name, [&] { (component.*hook)(); });
    }
}

void Lifecycle::Updates() { CallEach(updated, "Update", &Component::Update); }

void Lifecycle::LateUpdates() { CallEach(lateUpdated, "LateUpdate", &Component::LateUpdate); }

void Lifecycle::DestroyLater(SceneObject& object, float delay) {
    // An object that never woke goes at once, whatever the delay.
    if (!object.isAwake) return DestroyTogether({&object});
    if (delay > 0) {
        delayed.push_back({&object, App::Get().clock.time + delay});
        return;
    }
    if (object.isDestroyAsked) return;
    object.isDestroyAsked = true;
    object.RefreshDying(false);
    dyingObjects.push_back(&object);
}

void Lifecycle::DestroyLater(Component& component) {
    if (component.isDying) return;
    component.isDying = true;
    component.StopRoutines();
    if (component.object->isAwake) {
        dyingComponents.push_back(&component);
        return;
    }
    // It never woke. Only its memory stays, until its object goes.
    component.isEnded = true;
    LetGo(component);
}

void Lifecycle::DestroyAsked() {
    // The small margin absorbs rounding: what is due at 2.0 goes when the clock shows 1.99995, but
    // not yet at 1.9998.
    const double now = App::Get().clock.time + 1e-4;
    for (size_t i = 0; i < delayed.size(); i++) {
        if (delayed[i].time > now) continue;
        if (SceneObject* due = std::exchange(delayed[i].object, {}).Get()) DestroyLater(*due, 0);
    }
    std::erase_if(delayed, [](const Delayed& d) { return !d.object; });

    // A last hook may ask for more to be destroyed, so this goes on until both queues are empty.
    // The components of a batch all end before one is taken out, so their hooks run while the
    // others are still in place.
    while (!dyingObjects.empty() || !dyingComponents.empty()) {
        const auto batch = std::exchange(dyingComponents, {});
        for (const Ref<Component>& ref : batch)
            if (ref) End(*ref);
        std::vector<SceneObject*> trees;
        for (const Ref<SceneObject>& ref : std::exchange(dyingObjects, {}))
            if (SceneObject* o = ref.Get()) trees.push_back(o);
        DestroyTogether(trees);
        for (const Ref<Component>& ref : batch)
            if (ref) TakeOut(*ref); // else it went with its object
    }
}

// No Ref finds it any more, and it no longer places its object.
void Lifecycle::LetGo(Component& component) {
    component.EndRefs();
    if (dynamic_cast<PoseDriver*>(&component)) component.object->driver = nullptr;
}

void Lifecycle::TakeOut(Component& component) {
    LetGo(component);
    auto& siblings = component.object->components;
    const auto found =
        std::ranges::find_if(siblings, [&](const auto& other) { return other.get() == &component; });
    // Moved aside, not freed: toStart and the update lists may still point to it.
    goneComponents.push_back(std::move(*found));
    siblings.erase(found);
}

void Lifecycle::End(Component& component) {
    if (component.isEnded) return;
    // Set before Disable, so that Enable refuses if the Disabled hook tries to switch it on again.
    component.isDying = true;
    Disable(component);
    component.StopRoutines();
    // Destroyed thus runs once, and only for a component whose Created has run.
    if (component.isEnded) return; // its last hooks have destroyed it at once
    component.isEnded = true;
    if (component.isCreated) Guard("Destroyed", [&] { component.Destroyed(); });
}

// Ends all components of a tree. False if nothing was left to end.
bool Lifecycle::EndTree(SceneObject& tree) {
    std::vector<SceneObject*> objects;
    tree.CollectTree(objects);
    std::vector<Component*> ending;
    for (SceneObject* o : objects)
        for (const auto& component : o->components)
            if (!component->isEnded) ending.push_back(component.get());
    for (Component* component : ending) End(*component);
    return !ending.empty();
}

void Lifecycle::DestroyTogether(const std::vector<SceneObject*>& trees) {
    std::vector<Ref<SceneObject>> roots;
    for (SceneObject* tree : trees) {
        tree->isDestroyAsked = true;
        tree->RefreshDying(false);
        roots.push_back(tree);
    }
    // A hook may hang something new below: go on until a round ends nobody.
    bool hasEndedAny;
    do {
        hasEndedAny = false;
        for (const Ref<SceneObject>& root : roots) hasEndedAny |= root && EndTree(*root);
    } while (hasEndedAny);
    for (const Ref<SceneObject>& root : roots) {
        SceneObject* tree = root.Get();
        if (!tree) continue; // it stood under another one of them
        std::vector<SceneObject*> objects;
        tree->CollectTree(objects);
        for (SceneObject* o : objects) {
            for (const auto& component : o->components) component->EndRefs();
            o->EndRefs();
        }
        // Once off its parent, it isn't collected again by an outer tree that comes later; if the
        // outer one came first, its Ref is gone already. Either way it is freed once.
        if (tree->parent) {
            std::erase(tree->parent->children, tree);
            tree->parent->ChildrenChanged();
        }
        goneObjects.emplace_back(tree);
    }
}

void Lifecycle::FreeMemory() {
    if (goneObjects.empty() && goneComponents.empty()) return;
    const auto hasEnded = [](const Component* component) { return component->isEnded; };
    // Ended components leave the lists before their memory goes, or the pointers would dangle.
    // StartHooks and CallEach walk these lists by index, so this must not run inside them.
    std::erase_if(toStart, hasEnded);
    std::erase_if(updated, hasEnded);
    std::erase_if(lateUpdated, hasEnded);
    goneObjects.clear();
    goneComponents.clear();
}

} // namespace engine
