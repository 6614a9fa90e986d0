/*
 * Declares the calls by which the game reports levels, ads, purchases, decorations, currencies,
 * tutorials and milestones. The LogEvent functions take the details of a single happening, while
 * the PushEvent functions take nothing and send a fixed milestone. The using lines let callers
 * such as LevelReports name the record types and their enums through this namespace.
 */
#pragma once

#include "services/reports/tracker.h"

// The game's own vocabulary of reports: fills the record that belongs to what has happened, and sends it.
namespace game::AppEventTracker {

using Analytics::Feature_COIN_TRACKING;
using Analytics::Feature_DECORATION;
using Analytics::Feature_GEM_TRACKING;
using Analytics::Feature_IAP_TRACKING;
using Analytics::Feature_LEVEL_TRACKING;
using Analytics::Feature_TUTORIAL_TRACKING;
using Analytics::ML_EVENT_TYPE;

// `levelStartTime` is compared with DateTimeUtility::GetNow(), so a UTC time must be converted
// first, as LevelReports does. On a loss `turnPlay` is also reported as the fail count.
void LogEventLevelStatus(int level, Feature_LEVEL_TRACKING::TRACKING_TYPE type,
                         Feature_LEVEL_TRACKING::TRACKING_STATUS status,
                         Feature_LEVEL_TRACKING::TRACKING_BUTTON button,
                         Feature_LEVEL_TRACKING::TRACKING_BOOSTER_NAME booster, int turnPlay, int moveCount,
                         DateTime levelStartTime);
void LogEventRewardAd(const std::string& position, bool result);
void LogEventInterstitialAd(const std::string& position, bool result);
// `id` is the product's id, by which IAPManager is asked for both the dollar price and the
// localized one.
void LogEventIap(const std::string& position, const std::string& id,
                 Feature_IAP_TRACKING::TRACKING_RESULT result);
void LogEventSub(const std::string& actionName, const std::string& value);
// `varIndex` is reported one higher than it is given.
void LogEventDecoration(Feature_DECORATION::ACTION_NAME actionName,
                        Feature_DECORATION::TYPE_UNLOCK typeUnlock, const std::string& roomName,
                        const std::string& decorName, int varIndex);
void LogEventGem(Feature_GEM_TRACKING::TRACKING_TYPE type, const std::string& item, int value);
void LogEventCoin(Feature_COIN_TRACKING::TRACKING_TYPE type, const std::string& item, int value);
void LogEventTutorial(Feature_TUTORIAL_TRACKING::TRACKING_TYPE type, const std::string& name, int index);
void LogEventFeature(ML_EVENT_TYPE eventType);

// Milestones. Whoever counts towards one tells when it is reached.
void PushEventFinishRoom1();
// LevelReports::MoreMovesForAd sends it when its count reaches five.
void PushEvent5RewardVideos3Move();
void PushEventLoseLevelCount_Gequa25();
void PushEventLevelUnlock_Gequal44();
void PushEventGemEarned_Gequal800();
void PushEventSpentIAP_Gequal_5Dollar(); // LogEventIap sends it by itself
void PushEvent5RewardVideos();
void PushEvent7RewardVideos();
void PushEvent10RewardVideos();
void PushEvent15RewardVideos();
void PushEventWinLevelCount_Gequal53();
void PushEvent7FreeGemByAdsRewardVideo();

} // namespace game::AppEventTracker
