#pragma once

#include <deque>

#include "core/basics/singletons.h"
#include "flow/lessons/tutorial_task.h"
#include "flow/lessons/tutorial_view.h"

namespace game {

// Lessons are chains of steps, of which one runs at a time:
//
//     auto& press = TutorialManager::Instance()->Add<PressButtonTask>(this);
//     press.triggerButton = view->triggerButton;
//     press.OnStart = {this, &Lessons::PointAtIt};
//
// It lives on when the scene changes; steps whose owner has gone with a scene go too.
// The swipes of the live board are taught by ShowTutorialMaskAction, as its levels' tutorialMatches say.
class TutorialManager : public MonoSingleton<TutorialManager> {
public:
    engine::Ref<Match3::TutorialView> tutorialView; // what all lessons draw on

    // Behind the steps that wait. Fill it in at once: it begins in the next frame, at the earliest.
    template <class Task>
    Task& Add(engine::Ref<engine::Component> owner) {
        auto task = std::make_shared<Task>();
        task->owner = std::move(owner);
        AddTask(task);
        return *task;
    }

    void AddTask(std::shared_ptr<TutorialTask> task);

    void ClearTask();    // all steps go without a word
    void SkipTutorial(); // and the overlay with them

    const std::deque<std::shared_ptr<TutorialTask>>& TaskQueue() const { return taskQueue; }
    const TutorialTask* CurrentTask() const { return currentTask.get(); }

    void Created() override;
    void Update() override;

private:
    void TakeNext();
    engine::Routine Guide(std::shared_ptr<TutorialTask> task);

    std::deque<std::shared_ptr<TutorialTask>> taskQueue; // without the current one
    std::shared_ptr<TutorialTask> currentTask;
    engine::Running guiding;
};

} // namespace game
