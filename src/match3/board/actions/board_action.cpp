/*
 * Steps actions through their life: start, updates, and removal with their locks released once
 * isAlive is cleared. A list is used so that places stay valid while an update adds further
 * actions.
 */
#include "match3/board/actions/board_action.h"

namespace ZVMatch3 {

void RoutineAction::OnUpdate(float stepTime) {
    deltaTime = stepTime;
    if (!work) work = Work();
    if (!work.Step()) isAlive = false;
}

void ActionManager::AddAction(std::shared_ptr<BoardAction> action) {
    startedCount++;
    Step(actions.insert(actions.end(), std::move(action)), 0);
}

void ActionManager::OnUpdate(float deltaTime) {
    for (auto place = actions.begin(); place != actions.end();) place = Step(place, deltaTime);
}

ActionManager::Place ActionManager::Step(Place place, float deltaTime) {
    // This copy keeps the action alive after the erase, so that its locks can still be released.
    const std::shared_ptr<BoardAction> action = *place;
    if (!action->isStarted) action->OnStart(*this);
    if (action->isAlive) action->OnUpdate(deltaTime);
    // Only now is it known what follows: the update may have added actions.
    if (action->isAlive) return std::next(place);
    const Place next = actions.erase(place);
    action->lockContainer.UnlockAll();
    return next;
}

void ActionManager::Clear() {
    const auto ended = std::move(actions);
    actions.clear();
    for (auto& action : ended) {
        action->isAlive = false;
        action->lockContainer.UnlockAll();
    }
}

} // namespace ZVMatch3
