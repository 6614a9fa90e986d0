/*
 * Keeps the balance of a level's collection goals while pieces fly from the board to the HUD.
 * SetUp fills two tables with the same numbers. A wanted piece lowers the throwing table as it
 * sets off, and Land lowers the arriving table once the flight time is over, which also adds score
 * and refreshes the HUD. DecreaseCollectCandy and DecreaseCollectMakeSpecialBlock take the first
 * step themselves, because ThrowCollectItem doesn't. So IsGameSuccess can tell of a win before the
 * last piece has landed.
 */
#include "classic/play/goal_counters.h"

#include <cmath>

#include "classic/board/board_manager.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/hud/throw_collect_item.h"
#include "classic/levels/map_data.h"
#include "classic/play/board_events.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::ObjectPool;
using engine::Ref;
using engine::SceneObject;
using engine::Vec3;
using game::SFXIndex;

void GoalCounters::Clear() {
    countOfEachTargetCount.fill(0);
    countOfEachTargetCountPreValue.fill(0);
    reachedTheTarget = isCollectMode = false;
    targetBringDownCount = targetBringDownRemainCount = createdBringDownCount = 0;
}

// Leaves reachedTheTarget and createdBringDownCount alone, and sets the bring-down targets only if
// the level has such a goal. Values from an earlier level stay unless Clear ran first.
void GoalCounters::SetUp() {
    countOfEachTargetCount.fill(0);
    isCollectMode = false;
    for (const MapDataCollectBlock& goal : BoardManager::main()->level->collectBlocks) {
        const CollectBlockType kind = goal.GetCollectBlockType();
        if (goal.count <= 0 || kind == CollectBlockType::Null) continue;
        // A second record of the same kind replaces the first: 10 and then 5 leave 5, not 15.
        countOfEachTargetCount[size_t(kind)] = goal.count;
        isCollectMode = true;
        if (kind == CollectBlockType::OreoCracker || kind == CollectBlockType::BringDown)
            targetBringDownCount = targetBringDownRemainCount = goal.count;
    }
    countOfEachTargetCountPreValue = countOfEachTargetCount;
}

bool GoalCounters::IsGameSuccess(bool isPreValueCheck) {
    const Counts& missing = isPreValueCheck ? countOfEachTargetCountPreValue : countOfEachTargetCount;
    // Without goals every entry is 0 and all_of alone would report a win at once, hence the test
    // of isCollectMode.
    reachedTheTarget = isCollectMode && std::ranges::all_of(missing, [](int count) { return count <= 0; });
    return reachedTheTarget;
}

void GoalCounters::PrevThrowCollectItem(CollectBlockType kind) {
    int& missing = countOfEachTargetCountPreValue[size_t(kind)];
    if (missing > 0) missing--;
    if (kind == CollectBlockType::ChocolateJail) GameMain::main()->events->canMakeChocolateJail = false;
}

// With 3 in both tables, a plain call leaves 2 and 2. If a throw has already made it 3 to arrive
// and 2 to throw, the arrival passes false and ends at 2 and 2 as well. A surplus arrival returns
// early, without score.
void GoalCounters::DecreaseCollect(CollectBlockType kind, bool countPrevValue) {
    if (countPrevValue) PrevThrowCollectItem(kind);
    int& missing = countOfEachTargetCount[size_t(kind)];
    if (missing <= 0) return;
    missing--;
    const auto game = GameMain::main();
    game->SetScore(game->Score() + ScoreManager::GetScoreUnit(ScoreType::CollectItem));
    if (auto hud = Match3GameUI::main()) hud->UpdateCollect(kind, missing);
}

float GoalCounters::CalculateThrowingTime(Vec3 startPos, Vec3 targetPos) const {
    // The cube root keeps long flights short: one slot takes 0.5 s, eight slots take 1 s.
    return std::cbrt(glm::distance(startPos, targetPos) / BoardManager::slotoffset) * throwFlyingTime;
}

bool GoalCounters::IsCompletedThrowCollectItem() const {
    return GameMain::main()->busy->throwingCollectItemCount == 0;
}

namespace {

// In its own way, if it has one.
void SendOff(Ref<SceneObject> item, Vec3 from, Vec3 to, float duration, float delay) {
    if (!item) return;
    if (auto thrown = item->Get<ThrowCollectItem>()) {
        thrown->SetupAnimation(from, to, duration, delay);
    } else {
        engine::LogWarning("Missing throw script {}", item->name);
        engine::Move(item, to, duration).SetEase(engine::Ease::InOutCubic).SetDelay(delay);
    }
}

} // namespace

void GoalCounters::ThrowCollectItem(Ref<SceneObject> item, CollectBlockType kind, float startDelay,
                                    Ref<ObjectPool> pool) {
    const Vec3 start = item ? item->Position() : Vec3(0);
    const auto hud = Match3GameUI::main();
    const Vec3 target = hud ? hud->GetCollectObjectGameCameraPosition(kind) : start;
    const bool isQuick = kind >= CollectBlockType::NormalRed && kind < CollectBlockType::NormalPurple;
    const float duration = isQuick ? 0.7f : CalculateThrowingTime(start, target);

    // Asks the arriving table, since the caller may have lowered the other one already: for the
    // last piece it is 0 there, but still 1 here.
    const bool isCollected = kind == CollectBlockType::CreamTrailConnect || Remaining(kind) != 0;
    if (isCollected) {
        if (kind != CollectBlockType::PocketCandy)
            game::SoundSFX::PlayCapDelay(this, duration, SFXIndex::CollectGet);
        SendOff(item, start, target, duration, startDelay);
    }
    // Runs for an unwanted item too, as Land is what returns or destroys it. A null item still
    // counts when its time is over.
    Run(Land(isCollected ? duration + startDelay : duration, item, kind, pool, isCollected));
}

engine::Routine GoalCounters::Land(float after, Ref<SceneObject> item, CollectBlockType kind,
                                   Ref<ObjectPool> pool, bool isCollected) {
    Busy flying(&BusyCounters::throwingCollectItemCount);
    co_await engine::Seconds{after};
    flying.End();
    // The item may have gone during the flight. Its scale is reset because the pool hands the same
    // object out again.
    if (item && pool) {
        item->SetLocalScale(Vec3(1));
        pool->GiveBack(item);
    } else if (item) {
        engine::Destroy(item);
    }
    if (isCollected) DecreaseCollect(kind, false);
}

void GoalCounters::DecreaseCollectCandy(Vec3 startPos, int id, float delayTime) {
    if (!IdNeedCollected(id)) return;
    const CollectBlockType kind = CollectBlockType(id);
    // Counted before the flight, so with one candy missing, a second one of the same match already
    // fails the test above.
    PrevThrowCollectItem(kind);
    const auto tail =
        SpawnStringEffect::GetSpawnEffectObject(Nth(SpawnStringEffectType::CandyCollectTailBlockRed, id));
    if (tail) tail->SetPosition(startPos);
    ThrowCollectItem(tail, kind, delayTime, ObjectPool::Named("GameEffect"));
}

void GoalCounters::DecreaseCollectMakeSpecialBlock(CollectBlockType kind, Vec3 startPos, int id) {
    using enum CollectBlockType;
    if (countOfEachTargetCountPreValue[size_t(kind)] == 0) return;
    const auto what = kind == MakeRainbowChip ? SpawnStringEffectType::CollectMakeRainbowBlock
                      : kind == MakeCandyChip ? SpawnStringEffectType::CollectMakeCandyBlock
                                              : Nth(SpawnStringEffectType::CandyCollectTailRed, id);
    PrevThrowCollectItem(kind);
    const auto tail = SpawnStringEffect::GetSpawnEffectObject(what);
    if (tail) {
        tail->SetLocalScale(Vec3(1));
        tail->SetPosition(startPos);
    }
    ThrowCollectItem(tail, kind, 0, ObjectPool::Named("GameEffect"));
}

} // namespace classic
