/*
 * Runs queued steps one after another. AddTask starts the first at once if none is current, and
 * Guide, a coroutine, takes a step through its condition, start and end before TakeNext fetches
 * the next.
 */
#include "flow/lessons/tutorial_manager.h"

namespace game {

void TutorialManager::Created() {
    MonoSingleton::Created();
    tutorialView = engine::Instantiate(Match3::TutorialViewTemplate, object);
    tutorialView->onTargetLost = {this, &TutorialManager::SkipTutorial};
}

void TutorialManager::AddTask(std::shared_ptr<TutorialTask> task) {
    taskQueue.push_back(std::move(task));
    if (!currentTask) TakeNext();
}

void TutorialManager::TakeNext() {
    guiding.Stop();
    currentTask = nullptr;
    if (taskQueue.empty()) return;
    currentTask = std::move(taskQueue.front());
    taskQueue.pop_front();
    guiding = Run(Guide(currentTask));
}

engine::Routine TutorialManager::Guide(std::shared_ptr<TutorialTask> task) {
    co_await engine::NextFrame{}; // it is still being filled in
    const auto& clock = engine::App::Get().clock;
    // The time spent waiting behind other steps doesn't count, as Guide starts only when the
    // step's turn has come.
    const double end = clock.time + task->patience;
    while (task->Predicate && !task->Predicate()) {
        if (task->patience > 0 && clock.time > end) {
            SkipTutorial();
            co_return;
        }
        co_await engine::NextFrame{};
    }
    task->pending = true;
    task->OnPredicateTrue();
    co_await engine::Seconds{task->startTime};
    task->Start();
    // Set by the step's own Finish, which Trigger calls.
    co_await engine::Until{[task] { return task->finish; }};
    co_await engine::Seconds{task->exitTime};
    TakeNext();
}

void TutorialManager::ClearTask() {
    // The queue goes first, so that TakeNext finds nothing and only stops the current step.
    taskQueue.clear();
    TakeNext();
}

void TutorialManager::SkipTutorial() {
    ClearTask();
    tutorialView->Hide();
}

// What a scene left behind keeps nobody waiting, and nothing covered.
void TutorialManager::Update() {
    // Waiting steps are sorted out first, so that TakeNext below can't pick one whose owner is
    // gone.
    std::erase_if(taskQueue, [](const auto& task) { return !task->owner; });
    if (!currentTask || currentTask->owner) return;
    tutorialView->Hide();
    TakeNext();
}

} // namespace game
