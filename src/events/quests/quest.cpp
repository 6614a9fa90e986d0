/*
 * Counts what players do towards one quest. Open hooks the quest to the one event that its
 * config's kind names; that event's handler checks the config's conditions and hands a number to
 * Count. Close unhooks it again. Both need a quest that a shared_ptr already owns, since
 * shared_from_this throws otherwise.
 */
#include "events/quests/quest.h"

#include <algorithm>

#include "engine/lists.h"
#include "events/quests/global_event_observer.h"
#include "events/quests/quest_utility.h"

namespace game {

float Quest::Progress() const { return std::min(1.0f, float(currentCount) / float(config->targetCount)); }

void Quest::Open() {
    Close(); // never twice
    auto& events = GlobalEventObserver::Instance();
    const auto me = shared_from_this();
    using enum QuestConfig::Kind;
    switch (config->kind) {
    case LevelFinish: events.FinishLevelEvent += {me, &Quest::LevelFinished}; break;
    case GemChange: events.ChangeGemEvent += {me, &Quest::GemsChanged}; break;
    case TriggerSpecialBomb: events.TriggerSpecialBombEvent += {me, &Quest::BombTriggered}; break;
    case UseHeadStartBooster: events.UseHeadStartBoosterEvent += {me, &Quest::HeadStartBoosterUsed}; break;
    case UseInGameBooster: events.UseIngameBoosterEvent += {me, &Quest::IngameBoosterUsed}; break;
    case Decor: events.DecorUnlockEvent += {me, &Quest::DecorUnlocked}; break;
    }
}

void Quest::Close() {
    // Goes through all six events, so it needs no record of which one Open chose.
    auto& events = GlobalEventObserver::Instance();
    const auto me = shared_from_this();
    events.FinishLevelEvent -= {me, &Quest::LevelFinished};
    events.ChangeGemEvent -= {me, &Quest::GemsChanged};
    events.TriggerSpecialBombEvent -= {me, &Quest::BombTriggered};
    events.UseHeadStartBoosterEvent -= {me, &Quest::HeadStartBoosterUsed};
    events.UseIngameBoosterEvent -= {me, &Quest::IngameBoosterUsed};
    events.DecorUnlockEvent -= {me, &Quest::DecorUnlocked};
}

// What is finished stays so.
void Quest::Count(int add) {
    // The number may be negative: a broken streak arrives here as minus the current count, and a
    // finished quest refuses that too.
    if (QuestUtility::Available() && !IsCompleted()) currentCount += add;
}

void Quest::LevelFinished(bool isWon, int movesLeft) {
    // With mustWin and withStreak, two wins and then a loss give Count(-2), back to 0. Without
    // withStreak the loss changes nothing. If losses are wanted, it is a win that breaks the
    // streak.
    if (isWon != config->mustWin) {
        if (config->withStreak) Count(-currentCount);
    } else if (!isWon || movesLeft >= config->targetRemainingMove) {
        // Moves left matter for wins only: with targetRemainingMove 5, a win with 4 left neither
        // counts nor breaks a streak.
        Count(1);
    }
}

void Quest::GemsChanged(int change) {
    // A quest for spending turns the sign: -30 counts as 30, while +30 becomes -30 and is dropped.
    // One change may overshoot, 90 + 30 for a target of 100, and Progress cuts that to 1.
    if (int gems = config->earnsGems ? change : -change; gems > 0) Count(gems);
}

void Quest::BombTriggered(ZVMatch3::ChipType type) {
    if (engine::Contains(config->bombTypes, type)) Count(1);
}

void Quest::HeadStartBoosterUsed(Match3::HeadStartBoosterType type) {
    if (engine::Contains(config->headStartBoosters, type)) Count(1);
}

void Quest::IngameBoosterUsed(Match3::BoosterType type) {
    if (engine::Contains(config->ingameBoosters, type)) Count(1);
}

void Quest::Fields(engine::Fields<Quest>& f) {
    // The config is not among these fields; it is found again by its name, which is stored beside
    // them.
    f("claimed", &Quest::claimed);
    f("currentCount", &Quest::currentCount);
}

void QuestConfig::Fields(engine::Fields<QuestConfig>& f) {
    f("name", &QuestConfig::name);
    f("text", &QuestConfig::text);
    f("kind", &QuestConfig::kind);
    f("targetCount", &QuestConfig::targetCount);
    f("rewardCount", &QuestConfig::rewardCount);
    f("mustWin", &QuestConfig::mustWin);
    f("targetRemainingMove", &QuestConfig::targetRemainingMove);
    f("withStreak", &QuestConfig::withStreak);
    f("earnsGems", &QuestConfig::earnsGems);
    f("bombTypes", &QuestConfig::bombTypes);
    f("headStartBoosters", &QuestConfig::headStartBoosters);
    f("ingameBoosters", &QuestConfig::ingameBoosters);
}

} // namespace game
