/*
 * Turns what happens in the game into filled analytics records and hands them to
 * KW::Tracker::LogEvent. A record passes through LogRecord, which refreshes the player's
 * properties first, and it reaches analytics only while the TrackerController is sending. Levels
 * and ads also go on to the Track functions, and milestones take the enum overload; both of these
 * ways reach attribution too, whether or not analytics is ready. The only state changed here is
 * push_spentIAP_event in the player's tempData.
 */
#include "services/reports/app_event_tracker.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "services/basics/internet_reachability.h"
#include "services/store/iap_manager.h"

namespace game::AppEventTracker {
namespace {

using Analytics::Feature_AD_TRACKING;
using Analytics::Feature_IAP;
using KW::Tracker::LogEvent;

// Shared by both kinds of ad. Besides the caller's values it reads the connection and the noAds
// flag at the moment of the call, so it has to be built when the ad is reported, not earlier.
Feature_AD_TRACKING AdRecord(Feature_AD_TRACKING::TRACKING_TYPE type, const std::string& position,
                             bool result) {
    using Ad = Feature_AD_TRACKING;
    const auto answer = [](bool yes) { return yes ? Ad::YES_NO::_yes : Ad::YES_NO::_no; };
    return {.tracking_type = type,
            .tracking_position = position,
            .tracking_result = result ? Ad::TRACKING_RESULT::_succeed : Ad::TRACKING_RESULT::_fail,
            .tracking_internet = answer(ServiceUtility::InternetAvailable()),
            .tracking_remove_ads = answer(PlayerData::Current().noAds)};
}

} // namespace

void LogEventLevelStatus(int level, Feature_LEVEL_TRACKING::TRACKING_TYPE type,
                         Feature_LEVEL_TRACKING::TRACKING_STATUS status,
                         Feature_LEVEL_TRACKING::TRACKING_BUTTON button,
                         Feature_LEVEL_TRACKING::TRACKING_BOOSTER_NAME booster, int turnPlay, int moveCount,
                         DateTime levelStartTime) {
    using Level = Feature_LEVEL_TRACKING;
    // The time played is the difference from DateTimeUtility::GetNow(), so levelStartTime must be
    // on that same clock.
    LogEvent(
        Level{.tracking_lv_current = std::to_string(level),
              .tracking_turn_play = std::to_string(turnPlay),
              .tracking_move_count = std::to_string(moveCount),
              .tracking_time_played = std::to_string((DateTimeUtility::GetNow() - levelStartTime).Seconds()),
              .tracking_booster_name = booster,
              .tracking_type = type,
              .tracking_status = status,
              .tracking_button = button});
    // The type is tested before the status, so a replay, which comes as _start with the status
    // _replay, is tracked as a start. An end whose status is neither _lose nor _win sends the
    // record alone.
    if (type == Level::TRACKING_TYPE::_start)
        KW::Tracker::TrackLevelStart(level);
    else if (status == Level::TRACKING_STATUS::_lose)
        KW::Tracker::TrackLevelFail(level, turnPlay, levelStartTime);
    else if (status == Level::TRACKING_STATUS::_win)
        KW::Tracker::TrackLevelWin(level, levelStartTime);
}

void LogEventRewardAd(const std::string& position, bool result) {
    // The record goes to analytics only. TrackAdReward adds "ads_log" for both services and
    // "rewarded_displayed" for attribution.
    LogEvent(AdRecord(Feature_AD_TRACKING::TRACKING_TYPE::_reward, position, result));
    KW::Tracker::TrackAdReward(position);
}

void LogEventInterstitialAd(const std::string& position, bool result) {
    LogEvent(AdRecord(Feature_AD_TRACKING::TRACKING_TYPE::_inters, position, result));
    KW::Tracker::TrackAdInterstitial(position);
}

void LogEventIap(const std::string& position, const std::string& id,
                 Feature_IAP_TRACKING::TRACKING_RESULT result) {
    // Formatted below with "{}", which gives the shortest text that reads back as the same float:
    // 4.99 becomes "4.99", where std::to_string would give "4.990000".
    const float price = IAPManager::Instance()->GetPriceInUSD(id);
    LogEvent(Feature_IAP_TRACKING{.tracking_position = position,
                                  .tracking_id = id,
                                  .tracking_value = fmt::format("{}", price),
                                  .tracking_value_localized = IAPManager::Instance()->GetPrice(id),
                                  .tracking_result = result});
    // A reference, so that the flag set below stays in the player's data.
    TempData& counted = PlayerData::Current().tempData;
    // The total is only read here; KW::Tracker::LogIAP is what adds to it. With purchases of 2.99
    // each, a total of 2.99 sends nothing and 5.98 sends the milestone. The flag then holds back
    // every later call. The test looks at the total and not at `result`.
    if (counted.spentIAP >= 5 && !counted.push_spentIAP_event) {
        counted.push_spentIAP_event = true;
        PushEventSpentIAP_Gequal_5Dollar();
    }
}

void LogEventSub(const std::string& actionName, const std::string& value) {
    // Uses Feature_IAP, not the Feature_IAP_TRACKING that LogEventIap fills, and sets the event's
    // name in the record itself.
    LogEvent(Feature_IAP{.eventName = "sub", .action_name = actionName, .value = value});
}

void LogEventDecoration(Feature_DECORATION::ACTION_NAME actionName,
                        Feature_DECORATION::TYPE_UNLOCK typeUnlock, const std::string& roomName,
                        const std::string& decorName, int varIndex) {
    // The index is moved up by one before the cast: varIndex 0 becomes the enumerator with the
    // value 1. The cast checks no range, so varIndex + 1 has to be a value that INDEX_DECORATION
    // knows.
    LogEvent(Feature_DECORATION{.name_decoration = decorName,
                                .name_room = roomName,
                                .action_name = actionName,
                                .index_decoration = Feature_DECORATION::INDEX_DECORATION(varIndex + 1),
                                .type_unlock = typeUnlock});
}

void LogEventGem(Feature_GEM_TRACKING::TRACKING_TYPE type, const std::string& item, int value) {
    LogEvent(Feature_GEM_TRACKING{
        .tracking_type = type, .tracking_target = item, .tracking_value = std::to_string(value)});
}

void LogEventCoin(Feature_COIN_TRACKING::TRACKING_TYPE type, const std::string& item, int value) {
    LogEvent(Feature_COIN_TRACKING{
        .tracking_type = type, .tracking_target = item, .tracking_value = std::to_string(value)});
}

void LogEventTutorial(Feature_TUTORIAL_TRACKING::TRACKING_TYPE type, const std::string& name, int index) {
    LogEvent(Feature_TUTORIAL_TRACKING{
        .tracking_name = name, .tracking_index = std::to_string(index), .tracking_type = type});
}

// Takes the enum overload, which doesn't refresh the player's properties as a record does, but
// reports to attribution as well.
void LogEventFeature(ML_EVENT_TYPE eventType) { LogEvent(eventType); }

// None of these remembers that it was sent: a second call sends the event again, so the guard
// belongs to the caller. The enumerator's own name becomes the event's name, odd spelling and
// capitals included, so renaming one changes what is reported.
void PushEventFinishRoom1() { LogEvent(ML_EVENT_TYPE::Feature_selected_unlockroom1); }
void PushEvent5RewardVideos3Move() { LogEvent(ML_EVENT_TYPE::Feature_selected_5_ads_3move); }
void PushEventLoseLevelCount_Gequa25() { LogEvent(ML_EVENT_TYPE::feature_selecterd_level_fail_01); }
void PushEventLevelUnlock_Gequal44() { LogEvent(ML_EVENT_TYPE::Feature_selected_level_unlock_44); }
void PushEventGemEarned_Gequal800() { LogEvent(ML_EVENT_TYPE::Feature_selected_earn_gem_800); }
void PushEventSpentIAP_Gequal_5Dollar() { LogEvent(ML_EVENT_TYPE::Feature_selected_in_app_purchase_5); }
void PushEvent5RewardVideos() { LogEvent(ML_EVENT_TYPE::Feature_selected_5_ads); }
void PushEvent7RewardVideos() { LogEvent(ML_EVENT_TYPE::Feature_selected_7_ads); }
void PushEvent10RewardVideos() { LogEvent(ML_EVENT_TYPE::Feature_selected_10_ads); }
void PushEvent15RewardVideos() { LogEvent(ML_EVENT_TYPE::Feature_selected_15_ads); }
void PushEventWinLevelCount_Gequal53() { LogEvent(ML_EVENT_TYPE::feature_selected_level_win_01); }
void PushEvent7FreeGemByAdsRewardVideo() { LogEvent(ML_EVENT_TYPE::feature_selected_predict_ad_gem_end); }

} // namespace game::AppEventTracker
