#pragma once

#include <memory>

#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/goals/match3_goals.h"
#include "match3/board/interfaces/match3_particles.h"
#include "match3/mechanics/burried_elements.h"
#include "match3/mechanics/slot_burried_element.h"

namespace ZVMatch3 {

struct CollectBurriedElementActionSettings;

// A picture that was dug out flies to its goal.
class CollectBurriedElementAction final : public RoutineAction {
public:
    struct CollectGoalParams {
        GoalBase* goal = nullptr;
        Match3Game* game = nullptr;
        // One of the two.
        std::shared_ptr<BurriedElementPiece> burriedElement;
        SlotBurriedElement* slotBurriedElement = nullptr;
        SharedDestroyParams destroyParams; // may be none
        Slot* slotToLock = nullptr;        // may be none
        IntVector2 explosionCentre;

        BurriedElementView* Picture() const;
        TransformView* View() const;
        void RemoveFromGame() const;
    };

    // With the goal that is open for it, if there is one.
    static void Start(CollectGoalParams params);

    void Init(const CollectGoalParams& params);
    void OnUpdate(float stepTime) override;

private:
    engine::Routine Work() override;
    engine::Routine ScaleUp();
    template <class Pose>
    engine::Routine WaitOneStepAtLeast(float seconds, Pose pose);

    struct Route {
        engine::Vec3 start{0}, startScale{1}, target{0};
    };
    Route RouteToGoal() const; // to its icon, else the panel; without either it stays
    engine::Routine Travel(Route route);
    engine::Routine TravelWithJump(Route route);
    engine::Routine EndTrail();
    float TravelDuration(engine::Vec3 start, engine::Vec3 end) const;
    void Show(engine::Vec3 position, engine::Vec3 scale, float angle) const;
    const CollectBurriedElementActionSettings& Settings() const;

    CollectGoalParams collectParams;
    Match3Particles::Particles travelParticles;
    Lock* globalLock = nullptr;
    float lockedTime = 0;
    float scaleUpAngle = 0; // reached by the scale-up
};

} // namespace ZVMatch3
