#pragma once

#include <vector>

#include "engine/fields.h"

// After which wins there is an ad, by level or by play time.
namespace game {

struct WinGameAdCondition {
    enum class Condition { LEVEL = 0, TIME = 1 };

    friend constexpr auto EnumNames(Condition) {
        return engine::Names<Condition>({{"LEVEL", Condition::LEVEL}, {"TIME", Condition::TIME}});
    }

    Condition type = Condition::LEVEL;
    int levelStart = 0, levelEnd = -1; // -1: without end
    double timePlayed = -1;

    bool IsSatisfy(int level, int timePlay) const;
    static void Fields(engine::Fields<WinGameAdCondition>& f);
};

struct WinGameAdConfig {
    WinGameAdCondition condition;
    int winGameAdType = 1; // as the remote settings of these names
    int winGameAdCount = 2;
    int winGameAdPeriod = 40;
    static void Fields(engine::Fields<WinGameAdConfig>& f);
};

struct WinGameAdConfigs {
    std::vector<WinGameAdConfig> configs;

    WinGameAdConfig GetCurrent(int level, int timePlay) const; // the first that is satisfied, else a new one
    static void Fields(engine::Fields<WinGameAdConfigs>& f);
};

// What the game ships with: the first asset of this type.
struct WinGameAdConfigTable {
    WinGameAdConfigs config;

    static const WinGameAdConfigTable* Instance();
    void GenerateJson() const; // to the log: as the remote settings take it
    static void Fields(engine::Fields<WinGameAdConfigTable>& f);
};

} // namespace game
