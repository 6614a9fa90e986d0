#pragma once

#include <functional>

#include "engine/scene_object.h"

// Calls for later. They are a routine of the caller: once its object was deactivated or destroyed they never
// come.
namespace game {

namespace ExecuteUtility {

engine::Running ExecuteAfterSeconds(engine::Ref<engine::Component> caller, float seconds,
                                    std::function<void()> action);
engine::Running ExecuteNextFrame(engine::Ref<engine::Component> caller, std::function<void()> action);
engine::Running ExecuteWithCondition(engine::Ref<engine::Component> caller, std::function<bool()> condition,
                                     std::function<void()> action);

} // namespace ExecuteUtility

// Runs the delayed calls of an object.
class EmptyScript : public engine::Component {};

// The same for any wait: Seconds, RealSeconds, EndOfFrame, a tween...
template <class Wait>
engine::Running DelayDo(engine::Ref<engine::Component> component, Wait wait, std::function<void()> action) {
    if (!component) return {};
    return component->Run([](Wait wait, std::function<void()> action) -> engine::Routine {
        co_await wait;
        if (action) action();
    }(std::move(wait), std::move(action)));
}

// On the object's EmptyScript.
template <class Wait>
engine::Running DelayDo(engine::Ref<engine::SceneObject> object, Wait wait, std::function<void()> action) {
    if (!object) return {};
    engine::Ref<EmptyScript> script = object->Get<EmptyScript>();
    if (!script) script = object->Add<EmptyScript>();
    return DelayDo(engine::Ref<engine::Component>(script), std::move(wait), std::move(action));
}

void CancelDelay(engine::Ref<engine::Component> component); // with all its other routines
void CancelDelay(engine::Ref<engine::SceneObject> object);

} // namespace game
