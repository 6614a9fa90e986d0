#pragma once

#include <string>
#include <vector>

#include "core/player/match3_enums.h"
#include "core/player/unlimited_time.h"

namespace Match3 {

// How far the player has come in the levels, and the boosters of the classic board that they own.
struct PlayerMatch3Data {
    int level = 1;                                                          // the next one to play
    int turnPlay = 0;                                                       // how often it was begun
    std::vector<int> ingameBooster;                                         // by BoosterType
    std::vector<int> headStartBoosterCounts;                                // by HeadStartBoosterType
    std::vector<game::HeadStartBoosterInfinity> headStartBoosterInfinities; // by the board's BoosterType
    std::vector<bool> showTutorialStartBooster;                             // by HeadStartBoosterType
    std::vector<bool> showTutorialIngameBooster;                            // by BoosterType
    std::string jewelPackId;
    std::vector<std::string> unlockedJewelPackIds;

    int GetIngameBoosterCount(BoosterType kind) const;
    void AddIngameBooster(BoosterType kind, int count); // never below 0
    int GetHeadStartBoosterCount(HeadStartBoosterType kind) const;
    void AddHeadStartBooster(HeadStartBoosterType kind, int count); // never below 0

    // Seconds of unlimited use of a start booster.
    int GetInfinityRemainingTime(ZVMatch3::BoosterType kind);
    void AddHeadStartBoosterInfinity(ZVMatch3::BoosterType kind, int seconds);
    void ClearHeadStartBoosterInfinity(ZVMatch3::BoosterType kind);

    // Gives what a new player has in place of what an older save lacks.
    void Repair();

    static void Fields(engine::Fields<PlayerMatch3Data>& f);
};

} // namespace Match3
