#pragma once

#include "engine/callback.h"
#include "engine/ref.h"
#include "engine/routine.h"

namespace engine {

class SceneObject;

// What gives a scene object its behaviour. Override the hooks that are needed; they are called in this order:
//
//     Created     once, when its object first wakes as an active one
//     Enabled     whenever it becomes active; Disabled when it no longer is
//     Started     once, before its first update; fields set after Instantiate or Add are there
//     Update, LateUpdate   every frame while it is enabled
//     Destroyed   once, if it was created
//
// Only components that override Update or LateUpdate are visited each frame. No work in destructors:
// neighbours may have gone by then.
class Component : public Object {
public:
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    // Notices of the app, to every enabled component.
    virtual void Paused(bool) {}
    virtual void Focused(bool) {}
    virtual void Quitting() {}

    // What stands in the world copies itself to another object; the UI and the game's own components stay
    // behind.
    virtual void CopyTo(SceneObject&) const {}

    SceneObject* object = nullptr; // whose part it is, always

    void SetEnabled(bool enabled);
    bool IsSetEnabled() const { return isSetEnabled; }
    bool IsEnabled() const { return isEnabled; } // and its object is active

    // Runs at once to its first pause, then once a frame until the object is deactivated. On an inactive
    // object it does nothing.
    Running Run(Routine routine);
    void StopRoutines();

private:
    friend class SceneObject;
    friend class Lifecycle;

    bool isSetEnabled = true;
    bool isCreated = false, isEnabled = false, isStarted = false, isDying = false, isEnded = false;
    bool hasUpdate = false, hasLateUpdate = false, hasRun = false;
};

} // namespace engine
