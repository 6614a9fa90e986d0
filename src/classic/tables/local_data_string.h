/*
 * Numbers the stored values and declares the lookup that gives each its key.
 */
#pragma once

#include <string>

// Where the classic engine's values lie in the settings store.
namespace classic {

// The numbers are places in the list of keys in GetString. Every fifth is written out, so an entry
// put in before one of those would share its number: one added after OCCDidAnyBoosterUse would be
// 5 as well.
enum class StringIndex {
    OCCTokenCount = 0,
    OCCEnterDungeon,
    OCCLastDungeonOpenTime,
    OCCID,
    OCCDidAnyBoosterUse,
    OCCDidUseRetryChance = 5,
    OCCIsClearOneCoinChallenge,
    OCCIsOpeningDungeon,
    OCCCurrentLevel,
    OCCDungeonOpenCount,
    OCCFirstGetTokenTime = 10,
    OCCTokenCountSwitch,
    OCCLevelCountForTokenTime,
    OCCDungeonLevelFailCount,
    OCCDungeonLevelPlayCount,
    OCCClearCountPerDungeonLevel = 15,
    OCCFailCountPerDungeonLevel,
    OCCMidRewardCountInDungeon,
    OCCMidRewardCountInEvent,
    OCCMidRewardFailedCount,
    AbnormalTermination = 20,
    IsDecreasingLife,
    IsResetOneCoinChallenge,
    LastPlayedGid,
    LastQuestResetTime,
    HowManyTimesInAWeekResetQuest = 25,
    LastResetQuestCountTime
};

namespace LocalDataString {

std::string GetString(StringIndex index); // the key

} // namespace LocalDataString
} // namespace classic
