/*
 * Ties each kind of step to the widget that ends it. Start adds a listener, the listener leads to
 * Trigger, and Trigger calls OnTrigger and then the virtual Finish, which removes the listeners
 * and sets the flag that TutorialManager waits for.
 */
#include "flow/lessons/tutorial_task.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace game {

void TutorialTask::Start() {
    pending = false;
    active = true;
    OnStart();
}

void TutorialTask::Finish() {
    active = false;
    finish = true;
}

void TutorialTask::Trigger() {
    // Anything before Start or after Finish is ignored, so OnTrigger isn't called again for a
    // finished step.
    if (!active) return;
    OnTrigger();
    Finish();
}

// ---- a button

void PressButtonTask::Start() {
    TutorialTask::Start();
    if (triggerButton) triggerButton->onClick += {shared_from_this(), &PressButtonTask::Trigger};
}

void PressButtonTask::Finish() {
    TutorialTask::Finish();
    if (triggerButton) triggerButton->onClick.Clear();
}

// ---- a panel

void TouchTask::Start() {
    TutorialTask::Start();
    if (touchedPanel) touchedPanel->onPressed += {shared_from_this(), &TouchTask::Trigger};
}

void TouchTask::Finish() {
    TutorialTask::Finish();
    if (!touchedPanel) return;
    touchedPanel->onPressed.Clear();
    touchedPanel->onDragged.Clear();
}

void MoveTask::Start() {
    // Passes over TouchTask::Start, whose listener would end the step at the first press.
    TutorialTask::Start();
    if (touchedPanel)
        touchedPanel->onDragged += {std::static_pointer_cast<MoveTask>(shared_from_this()), &MoveTask::Drag};
}

void MoveTask::Drag(const engine::Pointer& pointer) {
    if (glm::distance(pointer.pressPosition, startLocation) > maxBeginTouchDistance) return;
    const engine::Vec2 way = pointer.position - pointer.pressPosition;
    if (glm::length(way) <= mininumDragMagnitude) return;

    constexpr float directions[] = {90, 270, 180, 0}; // of each side
    const float angle = glm::degrees(std::atan2(way.y, way.x));
    // Up to 45 degrees off still counts: for Top, a drag by (10, 100) has an angle of about 84,
    // only 6 from 90.
    if (std::abs(engine::DeltaAngle(directions[int(side)], angle)) < 45) Trigger();
}

} // namespace game
