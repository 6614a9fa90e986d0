#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/player/match3_enums.h"
#include "engine/fields.h"

namespace game {

// What a quest asks for, and what it pays.
struct QuestConfig {
    enum class Kind {
        LevelFinish,
        GemChange,
        TriggerSpecialBomb,
        UseHeadStartBooster,
        UseInGameBooster,
        Decor
    };

    friend constexpr auto EnumNames(Kind) {
        using enum Kind;
        return engine::Names<Kind>({{"LevelFinish", LevelFinish},
                                    {"GemChange", GemChange},
                                    {"TriggerSpecialBomb", TriggerSpecialBomb},
                                    {"UseHeadStartBooster", UseHeadStartBooster},
                                    {"UseInGameBooster", UseInGameBooster},
                                    {"Decor", Decor}});
    }

    std::string name; // by which saves know it
    std::string text; // its key; "xxx" in the text is the target
    Kind kind = Kind::LevelFinish;
    int targetCount = 1;
    int rewardCount = 1; // gems

    // ---- which of them count
    bool mustWin = true;         // levels: won, or else lost
    int targetRemainingMove = 0; // with so many moves left
    bool withStreak = false;     // one of the other kind begins anew
    bool earnsGems = true;       // or else spends them
    std::vector<ZVMatch3::ChipType> bombTypes;
    std::vector<Match3::HeadStartBoosterType> headStartBoosters;
    std::vector<Match3::BoosterType> ingameBoosters;

    static void Fields(engine::Fields<QuestConfig>& f);
};

// One of today's. From Open on it counts what players do, once they are beyond the first levels.
class Quest : public std::enable_shared_from_this<Quest> {
public:
    bool claimed = false; // the reward has been taken
    int currentCount = 0; // gems may pass the target
    const QuestConfig* config = nullptr;

    bool IsCompleted() const { return currentCount >= config->targetCount; }
    bool IsClaimable() const { return IsCompleted() && !claimed; }
    float Progress() const; // up to 1

    void Open();
    void Close();

    static void Fields(engine::Fields<Quest>& f); // what is saved of it

private:
    void Count(int add);
    void LevelFinished(bool isWon, int movesLeft);
    void GemsChanged(int change);
    void BombTriggered(ZVMatch3::ChipType type);
    void HeadStartBoosterUsed(Match3::HeadStartBoosterType type);
    void IngameBoosterUsed(Match3::BoosterType type);
    void DecorUnlocked() { Count(1); }
};

} // namespace game
