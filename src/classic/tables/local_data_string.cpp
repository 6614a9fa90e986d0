/*
 * Turns an entry of StringIndex into the text key of its value, by its place in a fixed list.
 */
#include "classic/tables/local_data_string.h"

namespace classic {

// Any number outside the list gives an empty key. A negative one becomes a huge size_t in the
// cast, so the single comparison covers both ends.
std::string LocalDataString::GetString(StringIndex index) {
    // The order has to match StringIndex exactly, as nothing but the position ties the two
    // together: LastPlayedGid is 23 and takes the 24th text. A new entry goes into both at the
    // same place. Changing a text means that a value stored under the old one is no longer found.
    constexpr const char* keys[] = {"OCC_TokenCount",
                                    "OCC_EnterDungeon",
                                    "OCC_LastDungeonOpenTime",
                                    "OCC_ID",
                                    "OCC_DidAnyBoosterUse",
                                    "OCC_DidUseRetryChance",
                                    "OCC_IsClearOneCoinChallenge",
                                    "OCC_IsOpeningDungeon",
                                    "OCC_CurrentLevel",
                                    "OCC_DungeonOpenCount",
                                    "OCC_FirstGetTokenTime",
                                    "OCC_TokenCountSwitch",
                                    "OCC_LevelCountForTokenTime",
                                    "OCC_DungeonLevelFailCount",
                                    "OCC_DungeonLevelPlayCount",
                                    "OCC_ClearCountPerDungeonLevel",
                                    "OCC_FailCountPerDungeonLevel",
                                    "OCC_MidRewardCountInDungeon",
                                    "OCC_MidRewardCountInEvent",
                                    "OCC_MidRewardFailedCount",
                                    "AbnormalTermination",
                                    "IsDecreasingLife",
                                    "IsResetOneCoinChallenge",
                                    "LastPlayedGid",
                                    "LastQuestResetTime",
                                    "HowManyTimesInAWeekResetQuest",
                                    "LastResetQuestCountTime"};
    return size_t(index) < std::size(keys) ? keys[size_t(index)] : "";
}

} // namespace classic
