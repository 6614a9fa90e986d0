#include "classic/idle/animation_controller.h"

#include <algorithm>

namespace classic {
namespace {

// Seconds that one play lasts.
float TimeOf(AnimationController::IdleAnimationType type) {
    using enum AnimationController::IdleAnimationType;
    switch (type) {
    case Crow: return 10.767f;
    case MagicalCrow: return 11.15f;
    case ChocolateJail:
    case ColorHVBomb: return 1.5f;
    case PastryBag:
    case Chameleon:
    case SimpleBomb:
    case BringdownEntryExit:
    case RailPortal: return 1;
    case RescueFriend:
    case GingermanUnderTile:
    case MIlk:
    case BoardLine: return 2;
    case CreamTrailExit: return 2.483f;
    case Rainbow: return 3;
    case SmallCandy: return 5;
    case None:
    case Pause:
    case Hint: break;
    }
    return 0;
}

} // namespace

void AnimationController::Created() {
    MonoSingleton::Created();
    using enum IdleAnimationType;
    for (auto type : {ColorHVBomb, SimpleBomb, SmallCandy, Rainbow, Chameleon, BoardLine})
        RegistAnimation(type, QueueType::Loop, 1, 0, -1);
}

void AnimationController::RegistAnimation(IdleAnimationType aniType, QueueType queuetype, int count,
                                          float pauseTIme, int numOfAniObj) {
    auto property = std::make_shared<AnimationProperty>();
    property->isLoop = queuetype == QueueType::Loop;
    property->numOfAni = count;
    property->numOfAniObj = numOfAniObj;
    property->time = aniType == IdleAnimationType::Pause ? pauseTIme : TimeOf(aniType) * float(count);
    if (property->isLoop) listLoopAnimation.push_back(aniType);
    (property->isLoop ? animationQueueLoop : animationQueueGoal).emplace_back(aniType, property);
}

bool AnimationController::IsRegistedLoopAnimation(IdleAnimationType type) const {
    return std::ranges::find(listLoopAnimation, type) != listLoopAnimation.end();
}

const AnimationController::Queue& AnimationController::GetQueueByOrder(QueueType queuetype) const {
    return queuetype == QueueType::Goal ? animationQueueGoal : animationQueueLoop;
}

void AnimationController::ClearAnimationQueueGoalAndStopAllCoroutines() {
    StopRoutines();
    animationQueueGoal.clear();
}

void AnimationController::RegistGoalAnimation() {}
void AnimationController::ProcessAnimation() {}

} // namespace classic
