#pragma once

#include <memory>
#include <vector>

#include "engine/ref.h"

namespace engine {

class Component;
class SceneObject;

// Calls the hooks of scene objects, in the order that component.h promises.
class Lifecycle {
public:
    ~Lifecycle();

    // A tree that was built asleep has come under an awake parent.
    void Wake(SceneObject& tree);
    // Creation, then enabling, for whatever below is active and still lacks it.
    void Activate(SceneObject& tree);
    void Activate(Component& added);
    void Disable(Component& component);

    void StartHooks(); // also for what start hooks make
    void Updates();
    void LateUpdates();

    void DestroyLater(SceneObject& object, float delay);
    void DestroyLater(Component& component);
    void DestroyAsked(); // the turn of destruction in a frame
    void DestroyTogether(const std::vector<SceneObject*>& trees);
    // Frees what has gone. Only when no call can be inside any of it.
    void FreeMemory();

    bool isEnding = false; // nothing new wakes

private:
    void Create(Component& component);
    void Enable(Component& component);
    void CallEach(const std::vector<Component*>& list, const char* name, void (Component::*hook)());
    void End(Component& component);
    bool EndTree(SceneObject& tree);
    static void LetGo(Component& component);
    void TakeOut(Component& component);
    static bool IsDying(const Component& component);

    struct Delayed {
        Ref<SceneObject> object;
        double time;
    };
    std::vector<Component*> toStart, updated, lateUpdated;
    std::vector<Ref<SceneObject>> dyingObjects;
    std::vector<Ref<Component>> dyingComponents;
    std::vector<Delayed> delayed;
    std::vector<std::unique_ptr<SceneObject>> goneObjects;
    std::vector<std::unique_ptr<Component>> goneComponents;
};

} // namespace engine
