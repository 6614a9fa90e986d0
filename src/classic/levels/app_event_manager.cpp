/*
 * Loads the counters that earlier runs have saved and resets those of a single level. Both kinds
 * live in one box that the app owns and m_TempBox hands out. At a level's start InitGamePlay has
 * to come before SetTotalCollectCount, because it sets that total back to 0.
 */
#include "classic/levels/app_event_manager.h"

#include <numeric>

#include "classic/tables/local_data_string.h"
#include "engine/settings_store.h"

namespace classic {

AppEventTempBox& AppEventManager::m_TempBox() { return engine::App::Get().Own<AppEventTempBox>(); }

void AppEventManager::Created() {
    MonoSingleton::Created();
    const auto& settings = engine::Settings();
    // The key's text comes from the table of local data strings. A key that was never saved gives
    // 0 unless the caller names another value, as LevelCountForTokenTime does with 1.
    const auto read = [&](StringIndex index, int otherwise = 0) {
        return settings.Int(LocalDataString::GetString(index), otherwise);
    };
    AppEventTempBox& box = m_TempBox();
    // Flags are stored as whole numbers, and just 1 counts as true.
    box.IsFirstLevelFail = settings.Int("FirstLevelFail") == 1;
    box.IsFirstLifeZero = settings.Int("FirstLifeZero") == 1;
    box.countFailStreak = settings.Int("CountFailStreak");
    box.DungeonOpenCount = read(StringIndex::OCCDungeonOpenCount);
    box.FirstGetTokenTime = read(StringIndex::OCCFirstGetTokenTime);
    box.TokenCountSwitch = read(StringIndex::OCCTokenCountSwitch) == 1;
    box.LevelCountForTokenTime = read(StringIndex::OCCLevelCountForTokenTime, 1);
    box.DungeonLevelPlayCount = read(StringIndex::OCCDungeonLevelPlayCount);
    box.DungeonLevelFailCount = read(StringIndex::OCCDungeonLevelFailCount);
    box.MidRewardCountInDungeon = read(StringIndex::OCCMidRewardCountInDungeon);
    box.MidRewardCountInEvent = read(StringIndex::OCCMidRewardCountInEvent);
    box.MidRewardFailedCount = read(StringIndex::OCCMidRewardFailedCount);
}

// The fail streak and the other values read from the settings stay as they are.
void AppEventTempBox::InitGamePlay() {
    UsedMoveCount = GameUnMatchedMoveBlockCount = totalCollectCount = 0;
    howManyMakeBlock2x2 = howManyMakeBlock3x3 = howManyMakeBlock4x1 = howManyMakeBlock5x1 = 0;
    gameContinueCount = NumOfItemsAlreadyUsedInLevel = GetTokenCountInLevel = 0;
    CompleteToGetToken = false;
    dateTimeGameStart = game::DateTimeUtility::GetNow();
}

void AppEventTempBox::SetTotalCollectCount(std::span<const int> counts) {
    // Goals of 10, 5 and 0 give 15; an empty list gives 0.
    totalCollectCount = std::accumulate(counts.begin(), counts.end(), 0);
}

} // namespace classic
