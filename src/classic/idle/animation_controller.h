#pragma once

#include <deque>
#include <memory>
#include <utility>
#include <vector>

#include "classic/levels/goals.h"
#include "core/basics/singletons.h"

namespace classic {

// One entry of a queue, shared by all who play it.
struct AnimationProperty {
    int aniCount = 0; // plays so far: each waits longer than the one before
    bool isLoop = false;
    int numOfAni = 1;     // times that each one plays
    int numOfAniObj = -1; // how many play, drawn by lot; -1: all at once
    float time = 0;       // until the next entry
};

// While the player thinks, things on the classic board come to life in turns.
class AnimationController : public game::MonoSingleton<AnimationController> {
public:
    enum class IdleAnimationType {
        None = 0,
        Pause,
        Crow,
        MagicalCrow,
        ChocolateJail,
        PastryBag = 5,
        RescueFriend,
        Chameleon,
        ColorHVBomb,
        SimpleBomb,
        Rainbow = 10,
        SmallCandy,
        GingermanUnderTile,
        MIlk,
        CreamTrailExit,
        BringdownEntryExit = 15,
        RailPortal,
        BoardLine,
        Hint
    };
    enum class QueueType { Loop, Goal };
    static constexpr double AnimationTerm = 0.1; // seconds between those who begin in turn
    static float TimeOf(IdleAnimationType type); // seconds that one play lasts
    using Queue = std::deque<std::pair<IdleAnimationType, std::shared_ptr<AnimationProperty>>>;

    void RegistAnimation(IdleAnimationType aniType, QueueType queuetype, int count, float pauseTIme,
                         int numOfAniObj);
    // These never rest.
    bool IsRegistedLoopAnimation(IdleAnimationType type) const;
    const Queue& GetQueueByOrder(QueueType queuetype) const;
    void RegistGoalAnimation(CollectBlockType goal); // what this goal of the level has to show, and pauses
    void ProcessAnimation();                         // plays the goals' queue again and again
    // Before the next level says what it has.
    void ClearAnimationQueueGoalAndStopAllCoroutines();

    void Created() override;

private:
    engine::Routine Cycle();
    void PlayAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) const;

    Queue animationQueueGoal, animationQueueLoop;
    std::vector<IdleAnimationType> listLoopAnimation;
};

} // namespace classic
