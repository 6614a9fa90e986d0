#pragma once

#include <functional>
#include <memory>

#include "engine/ui/button.h"
#include "flow/lessons/touch_panel.h"

namespace game {

// A step of a lesson. It waits for its condition, then `startTime` seconds, starts, and ends when the player
// does the one thing that it asks for. TutorialManager::Add makes one and sees to all that.
class TutorialTask : public std::enable_shared_from_this<TutorialTask> {
public:
    virtual ~TutorialTask() = default;

    std::function<bool()> Predicate;    // asked once a frame until it holds; none: it holds at once
    float patience = 0;                 // if that takes longer, the lesson ends; 0: it waits for ever
    engine::Callback<> OnPredicateTrue; // once, as it is first found true
    engine::Callback<> OnStart;         // shows what the step is about
    engine::Callback<> OnTrigger;       // the player did it
    float startTime = 0, exitTime = 0;  // seconds before the start, and after the end

    engine::Ref<engine::Component> owner; // whose lesson it is: they go together
    bool pending = false, active = false, finish = false;

    virtual void Start();
    virtual void Finish();

protected:
    void Trigger(); // from the listener of each kind
};

// The player presses a button.
class PressButtonTask : public TutorialTask {
public:
    engine::Ref<engine::ui::Button> triggerButton; // loses all its listeners at the end

    void Start() override;
    void Finish() override;
};

// The player touches a panel, which loses all its listeners at the end, too.
class TouchTask : public TutorialTask {
public:
    engine::Ref<TouchPanel> touchedPanel;

    void Start() override;
    void Finish() override;
};

// The player drags across a panel. Lengths and places are in pixels of the screen.
class MoveTask : public TouchTask {
public:
    enum class Side { Top = 0, Bottom = 1, Left = 2, Right = 3 } side = Side::Top;
    engine::Vec2 startLocation{0};
    float maxBeginTouchDistance = 0; // from there to where the finger comes down
    float mininumDragMagnitude = 0;  // it has to go farther than this

    void Start() override;

private:
    void Drag(const engine::Pointer& pointer);
};

} // namespace game
