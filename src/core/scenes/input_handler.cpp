/*
 * Turns touch events into one record per pointer id, which the queries then read. A press starts
 * the record afresh, drags move its position, and a release closes it and may raise a click.
 * Records stay in the list after the release, so the last position and the cancel mark can still
 * be asked for.
 */
#include "core/scenes/input_handler.h"

#include <glm/geometric.hpp>

#include "engine/app.h"
#include "engine/lists.h"

namespace game {

// Adding a record may move the whole list, so pointers and references taken earlier are no longer
// good after an unseen id.
InputHandler::PointerData& InputHandler::DataOf(int pointerId) {
    PointerData* found = engine::FindIn(inputPointers, pointerId, &PointerData::pointerId);
    return found ? *found : inputPointers.emplace_back(PointerData{pointerId});
}

const InputHandler::PointerData* InputHandler::GetPointerData(int pointerId) const {
    return engine::FindIn(inputPointers, pointerId, &PointerData::pointerId);
}

const InputHandler::PointerData* InputHandler::FirstDownPointer() const {
    return engine::FindIn(inputPointers, true, &PointerData::isDown);
}

const InputHandler::PointerData*
InputHandler::NewPress(const std::function<bool(engine::Vec2)>& counts) const {
    // The first finger that is down and counts decides alone: while an older one is held there, a
    // second that has just landed gives none. A press in frame 10 is reported in frames 10 and 11,
    // so who asks in both gets it twice.
    for (const PointerData& finger : inputPointers)
        if (finger.isDown && counts(finger.startPosition))
            return engine::App::Get().clock.frame - finger.downFrame < 2 ? &finger : nullptr;
    return nullptr;
}

bool InputHandler::IsDown(int pointerId) const {
    const PointerData* data = GetPointerData(pointerId);
    return data && data->isDown;
}

bool InputHandler::IsCanceled(int pointerId) const {
    const PointerData* data = GetPointerData(pointerId);
    return data && data->isCanceled;
}

engine::Vec2 InputHandler::Position(int pointerId) const {
    const PointerData* data = GetPointerData(pointerId);
    return data ? data->position : engine::Vec2(0);
}

void InputHandler::Clear() {
    // Only fingers that are down get the mark; one already lifted keeps how it ended.
    for (PointerData& data : inputPointers)
        if (std::exchange(data.isDown, false)) data.isCanceled = true;
}

void InputHandler::Disabled() { Clear(); } // it won't be told of their release

void InputHandler::Pressed(const engine::Pointer& pointer) {
    const engine::Clock& clock = engine::App::Get().clock;
    // Replaces the whole record, which also takes back an earlier cancel mark.
    DataOf(pointer.id) = {.pointerId = pointer.id,
                          .position = pointer.position,
                          .isDown = true,
                          .downFrame = clock.frame,
                          .startPosition = pointer.position,
                          .downTime = clock.unscaledTime};
}

void InputHandler::Released(const engine::Pointer& pointer) {
    const engine::Clock& clock = engine::App::Get().clock;
    PointerData& data = DataOf(pointer.id);
    // After a Clear the finger is no longer down, so its late release neither clicks nor wipes the
    // cancel mark.
    const bool wasDown = std::exchange(data.isDown, false);
    if (wasDown) data.isCanceled = pointer.isCanceled;
    data.position = pointer.position;
    // Either limit is enough: 0.4 s over 2 frames is quick when frames are slow, and so is 0.25 s
    // over 15 frames.
    const bool isQuick =
        clock.unscaledTime - data.downTime < minTime || clock.frame - data.downFrame < minFrames;
    // Only the two ends are compared, so a finger that wandered off and came back still clicks.
    if (wasDown && !data.isCanceled && isQuick &&
        glm::distance(data.startPosition, data.position) <= float(minDistance))
        onClick(pointer.position);
}

void InputHandler::DragBegan(const engine::Pointer& pointer) { Dragged(pointer); }
void InputHandler::Dragged(const engine::Pointer& pointer) { DataOf(pointer.id).position = pointer.position; }
void InputHandler::DragEnded(const engine::Pointer& pointer) { Dragged(pointer); }

} // namespace game
