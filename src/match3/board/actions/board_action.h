#pragma once

#include <cstdint>
#include <list>
#include <memory>
#include <utility>

#include "core/basics/frame_time.h"
#include "engine/routine.h"
#include "match3/board/cells/lock.h"

namespace ZVMatch3 {

class ActionManager;

// A timed change of the board: a swap, a destruction, a flight. It is made shared, given what it works on by
// its Init, which also locks the cells, and added to a manager, which updates it until it clears isAlive:
//
//     game.board.actionManager.Start<SwapChipsAction>(
//         SwapChipsAction::SwapChipsParams{.game = &game, .slot1 = from, .slot2 = to, .switchSlots = true});
//
// Most are a RoutineAction.
class BoardAction {
public:
    virtual ~BoardAction() = default;

    LockContainer lockContainer; // lets go when the manager drops the action
    bool isAlive = false;
    bool isStarted = false;

    virtual void Reset() { isStarted = false; } // it can be added again
    virtual void OnStart(ActionManager&) { isAlive = isStarted = true; }
    virtual void Stop() {}
    virtual void OnUpdate(float /*deltaTime*/) {}
};

// Does its work in a routine, which begins in the first update and is stepped once in each, that one
// included; the action ends with it. It may wait for NextFrame and other routines only.
class RoutineAction : public BoardAction {
public:
    void OnUpdate(float stepTime) override;

protected:
    virtual engine::Routine Work() = 0;

    // By the steps' time, that of the one they begin in included. In each step `pose` gets the share of the
    // time that has passed. A step that falls exactly on the end has ended a Wait, but is part of a During.
    template <class Pose = void (*)(float)>
    engine::Routine Wait(float seconds, Pose pose = [](float) {}) {
        for (float time = 0; time < seconds; co_await engine::NextFrame{}) {
            time += deltaTime;
            pose(Share(time, seconds));
        }
    }
    template <class Pose = void (*)(float)>
    engine::Routine During(float seconds, Pose pose = [](float) {}) {
        for (float time = 0; time <= seconds; co_await engine::NextFrame{}) {
            time += deltaTime;
            pose(Share(time, seconds));
        }
    }

    float deltaTime = 0; // of this step

private:
    engine::Routine work;
};

// Runs actions in the order in which they were added.
class ActionManager {
public:
    // The action starts and has its first update, with no time, inside this call. One that ends in it is
    // never seen in the list. One added during an update is updated again in the same round.
    void AddAction(std::shared_ptr<BoardAction> action);
    void AddActionAndRun(std::shared_ptr<BoardAction> action) { AddAction(std::move(action)); }

    // Makes one, inits it and adds it.
    template <class Action, class... Arguments>
    void Start(Arguments&&... arguments) {
        auto action = std::make_shared<Action>();
        action->Init(std::forward<Arguments>(arguments)...);
        AddAction(std::move(action));
    }

    void OnUpdate(float deltaTime);
    int64_t startedCount = 0; // also of those that have ended
    int ActionCount() const { return int(actions.size()); }
    const std::list<std::shared_ptr<BoardAction>>& Actions() const { return actions; }

    // Ends everything, as the board is torn down.
    void Clear();

private:
    using Place = std::list<std::shared_ptr<BoardAction>>::iterator;
    Place Step(Place place, float deltaTime); // gives the place of the one that follows

    std::list<std::shared_ptr<BoardAction>> actions;
};

} // namespace ZVMatch3
