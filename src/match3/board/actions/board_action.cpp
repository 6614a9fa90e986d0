#include "match3/board/actions/board_action.h"

namespace ZVMatch3 {

void RoutineAction::OnUpdate(float stepTime) {
    deltaTime = stepTime;
    if (!work) work = Work();
    if (!work.Step()) isAlive = false;
}

void ActionManager::AddAction(std::shared_ptr<BoardAction> action) {
    startedCount++;
    const auto place = actions.insert(actions.end(), action);
    if (!action->isStarted) action->OnStart(*this);
    if (action->isAlive) action->OnUpdate(0);
    if (action->isAlive) return;
    actions.erase(place);
    action->lockContainer.UnlockAll();
}

void ActionManager::OnUpdate(float deltaTime) {
    for (auto place = actions.begin(); place != actions.end();) {
        const std::shared_ptr<BoardAction> action = *place;
        if (!action->isStarted) action->OnStart(*this);
        if (action->isAlive) action->OnUpdate(deltaTime);
        // Only now is it known what follows: the update may have added actions.
        const auto next = std::next(place);
        if (!action->isAlive) {
            actions.erase(place);
            action->lockContainer.UnlockAll();
        }
        place = next;
    }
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
