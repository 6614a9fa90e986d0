#pragma once

#include <span>

#include "core/basics/date_time_utility.h"
#include "core/basics/singletons.h"

namespace classic {

// What is counted while a level of the classic board is played, for whoever may want to report it.
struct AppEventTempBox {
    // ---- this level
    game::DateTime dateTimeGameStart = game::DateTimeUtility::GetNow();
    int UsedMoveCount = 0;
    int GameUnMatchedMoveBlockCount = 0; // swaps that went back
    // Special pieces that the player's own swaps have made, by the shape of the match.
    int howManyMakeBlock2x2 = 0, howManyMakeBlock3x3 = 0, howManyMakeBlock4x1 = 0, howManyMakeBlock5x1 = 0;
    int totalCollectCount = 0; // what its goals ask for
    int gameContinueCount = 0, NumOfItemsAlreadyUsedInLevel = 0, GetTokenCountInLevel = 0;
    bool CompleteToGetToken = false;
    int didAreaTutorialPlay = 0; // whether the first swap was the one that the lesson shows: 1 or -1
    int didPlayerQuit = 0;       // -1 if they left, 1 if they began anew

    // ---- from earlier runs
    int countFailStreak = 0;
    bool IsFirstLevelFail = false, IsFirstLifeZero = false;
    int DungeonOpenCount = 0, FirstGetTokenTime = 0, DungeonLevelPlayCount = 0, DungeonLevelFailCount = 0;
    int MidRewardCountInDungeon = 0, MidRewardCountInEvent = 0, MidRewardFailedCount = 0;
    bool TokenCountSwitch = false;
    int LevelCountForTokenTime = 0;

    void InitGamePlay(); // a level begins
    void SetTotalCollectCount(std::span<const int> countOfEachTargetCount);
};

class AppEventManager : public game::MonoSingleton<AppEventManager> {
public:
    static AppEventTempBox& m_TempBox(); // one for the whole run

    void Created() override; // reads what earlier runs have left in the settings store
};

} // namespace classic
