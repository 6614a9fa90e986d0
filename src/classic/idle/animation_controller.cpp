/*
 * Plays the idle movements of the classic board in rounds. Entries for the level's goals go into
 * one queue, and ProcessAnimation starts a routine that walks it, lets the fitting objects under
 * the board's slot group play, and waits out the time of each entry. Kinds that run without rest
 * go into a second queue and a list, which the routine doesn't touch; AnimationObject asks that
 * list whether to leave its object moving. For a new level the goal queue is cleared first, then
 * filled, then played.
 */
#include "classic/idle/animation_controller.h"

#include <algorithm>

#include "classic/board/board_manager.h"
#include "classic/idle/animation_object.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "engine/lists.h"

namespace classic {

float AnimationController::TimeOf(IdleAnimationType type) {
    using enum IdleAnimationType;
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
    // A pause has no length of its own here: RegistAnimation takes it from its caller.
    case None:
    case Pause:
    case Hint: break;
    }
    return 0;
}

void AnimationController::Created() {
    MonoSingleton::Created();
    using enum IdleAnimationType;
    // AnimationObject::Started looks these kinds up, so they must be listed before such objects
    // start, or they would be put to rest.
    for (auto type : {ColorHVBomb, SimpleBomb, SmallCandy, Rainbow, Chameleon, BoardLine})
        RegistAnimation(type, QueueType::Loop, 1, 0, -1);
}

void AnimationController::RegistAnimation(IdleAnimationType aniType, QueueType queuetype, int count,
                                          float pauseTIme, int numOfAniObj) {
    const auto property = std::make_shared<AnimationProperty>();
    property->isLoop = queuetype == QueueType::Loop;
    property->numOfAni = count;
    property->numOfAniObj = numOfAniObj;
    // An entry lasts as long as its repeats: ChocolateJail played twice gives 1.5 * 2 = 3 seconds.
    // For a pause the count has no effect.
    property->time = aniType == IdleAnimationType::Pause ? pauseTIme : TimeOf(aniType) * float(count);
    if (property->isLoop) {
        listLoopAnimation.push_back(aniType);
        animationQueueLoop.emplace_back(aniType, property);
    } else {
        animationQueueGoal.emplace_back(aniType, property);
    }
}

bool AnimationController::IsRegistedLoopAnimation(IdleAnimationType type) const {
    return engine::Contains(listLoopAnimation, type);
}

const AnimationController::Queue& AnimationController::GetQueueByOrder(QueueType queuetype) const {
    return queuetype == QueueType::Goal ? animationQueueGoal : animationQueueLoop;
}

void AnimationController::ClearAnimationQueueGoalAndStopAllCoroutines() {
    // The routine goes first, since it walks the queue that is emptied next. The loop queue and
    // its list stay.
    StopRoutines();
    animationQueueGoal.clear();
}

void AnimationController::RegistGoalAnimation(CollectBlockType goal) {
    constexpr float waitingNextAnimationTime = 3;
    constexpr int atOnce = 5; // of them play
    struct Goal {
        CollectBlockType kind;
        IdleAnimationType animation;
        int count;
    };
    static constexpr Goal goals[] = {
        {CollectBlockType::RescueGingerMan, IdleAnimationType::GingermanUnderTile, 2},
        {CollectBlockType::Crow, IdleAnimationType::Crow, 1},
        {CollectBlockType::RescueFriend, IdleAnimationType::RescueFriend, 2},
        {CollectBlockType::ChocolateJail, IdleAnimationType::ChocolateJail, 2},
        {CollectBlockType::MagicalCrow, IdleAnimationType::MagicalCrow, 1}};
    if (const auto* found = engine::FindIn(goals, goal, &Goal::kind))
        RegistAnimation(found->animation, QueueType::Goal, found->count, 0, atOnce);
    // Added for every goal, even one without an animation. RescueFriend thus fills 2 * 2 + 2 * 3 =
    // 10 seconds of a round.
    for (int i = 0; i < 2; i++)
        RegistAnimation(IdleAnimationType::Pause, QueueType::Goal, 1, waitingNextAnimationTime, -1);
}

void AnimationController::ProcessAnimation() { Run(Cycle()); }

engine::Routine AnimationController::Cycle() {
    co_await Utils::WaitFor([] { return GameMain::main() && GameMain::main()->CanIWait(); }, 1);
    while (true) {
        for (size_t i = 0; i < animationQueueGoal.size(); i++) {
            // An index and a copy, because the queue can grow during the wait below, and that
            // would invalidate a deque's iterators.
            const auto [type, property] = animationQueueGoal[i];
            if (type != IdleAnimationType::Pause) PlayAnimation(type, property);
            co_await engine::Seconds{property->time};
        }
        // With an empty queue this is the only wait of the round; without it the loop would never
        // give control back.
        co_await engine::Seconds{0.1};
    }
}

void AnimationController::PlayAnimation(IdleAnimationType type,
                                        std::shared_ptr<AnimationProperty> property) const {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    if (!game || game->isGameResult || !board || !board->slotGroup) return;
    std::vector<engine::Ref<AnimationObject>> objects = board->slotGroup->AllInChildren<AnimationObject>();
    std::erase_if(objects, [&](const auto& object) { return !object->IsPlayedAs(type); });
    if (property->numOfAniObj >= 0) {
        // Shuffled before the cut, so that each round draws others: of 8 objects 5 play, of 3 all
        // 3. Without the min, resize would fill up with empty references.
        Utils::Shuffle(objects);
        objects.resize(std::min(objects.size(), size_t(property->numOfAniObj)));
    }
    for (auto& object : objects) object->PlayIdleAnimation(type, property);
}

} // namespace classic
