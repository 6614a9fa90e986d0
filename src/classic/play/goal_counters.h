#pragma once

#include <array>

#include "classic/levels/goals.h"
#include "engine/component.h"
#include "engine/pools.h"

namespace classic {

// What is still to be collected. Each goal is counted twice: as it is thrown to the HUD, and as it arrives.
class GoalCounters : public engine::Component {
public:
    using Counts = std::array<int, size_t(CollectBlockType::Max)>;
    Counts countOfEachTargetCount{};         // what has still to arrive
    Counts countOfEachTargetCountPreValue{}; // what has still to be thrown
    bool isCollectMode = false;
    bool reachedTheTarget = false;
    int targetBringDownCount = 0, targetBringDownRemainCount = 0, createdBringDownCount = 0;
    static constexpr float throwFlyingTime = 0.5f;

    void Clear();
    void SetUp(); // from the level's record
    // Whether all has been thrown to the HUD; with false, whether it has arrived there, too.
    bool IsGameSuccess(bool isPreValueCheck = true);

    bool IdNeedCollected(int id) const {
        return id >= 0 && id < int(CollectBlockType::Max) && countOfEachTargetCountPreValue[id] > 0;
    }

    int Remaining(CollectBlockType kind) const { return countOfEachTargetCount[size_t(kind)]; }

    void PrevThrowCollectItem(CollectBlockType kind); // it is on its way
    // It is there. What was never on its way is counted as thrown, too.
    void DecreaseCollect(CollectBlockType kind, bool countPrevValue = true);
    // Throws an object to its goal. It goes back to the pool then, or is destroyed without one.
    void ThrowCollectItem(engine::Ref<engine::SceneObject> item, CollectBlockType kind, float startDelay,
                          engine::Ref<engine::ObjectPool> pool);
    void DecreaseCollectCandy(engine::Vec3 startPos, int id, float delayTime);
    void DecreaseCollectMakeSpecialBlock(CollectBlockType kind, engine::Vec3 startPos, int id);
    float CalculateThrowingTime(engine::Vec3 startPos, engine::Vec3 targetPos) const;
    bool IsCompletedThrowCollectItem() const;

private:
    engine::Routine Land(float after, engine::Ref<engine::SceneObject> item, CollectBlockType kind,
                         engine::Ref<engine::ObjectPool> pool, bool isCollected);
};

} // namespace classic
