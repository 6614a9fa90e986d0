/*
 * Offers DelayDo for three common waits, each as a routine of the caller, and cancels such calls
 * by stopping the routines of a component. For an object, that component is the EmptyScript which
 * DelayDo adds when needed.
 */
#include "core/basics/execute_utility.h"

namespace game {
namespace ExecuteUtility {

using Caller = engine::Ref<engine::Component>;

engine::Running ExecuteAfterSeconds(Caller caller, float seconds, std::function<void()> action) {
    return DelayDo(caller, engine::Seconds{seconds}, std::move(action));
}

engine::Running ExecuteNextFrame(Caller caller, std::function<void()> action) {
    return DelayDo(caller, engine::NextFrame{}, std::move(action));
}

engine::Running ExecuteWithCondition(Caller caller, std::function<bool()> condition,
                                     std::function<void()> action) {
    return DelayDo(caller, engine::Until{std::move(condition)}, std::move(action));
}

} // namespace ExecuteUtility

void CancelDelay(engine::Ref<engine::Component> component) {
    if (component) component->StopRoutines();
}

void CancelDelay(engine::Ref<engine::SceneObject> object) {
    // Without an EmptyScript the Ref is empty, and the other overload does nothing.
    if (object) CancelDelay(engine::Ref<engine::Component>(object->Get<EmptyScript>()));
}

} // namespace game
