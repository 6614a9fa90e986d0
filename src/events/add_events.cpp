/*
 * Hooks the events into the rest of the game: it registers their popups by type, fills the feature
 * rows with functions that answer for each event, and connects quests and collector to what
 * happens in play. Nearly all of it stores functions to be called later, so levels, times and
 * claims are read when somebody asks, not while this runs.
 */
#include "events/add_events.h"

#include "core/player/player_data.h"
#include "core/player/player_listeners.h"
#include "core/popups/popup_system.h"
#include "events/daily/daily_bonus.h"
#include "events/daily/popup_daily_bonus.h"
#include "events/daily/popup_free_gem_ads.h"
#include "events/daily/popup_slots_machine.h"
#include "events/daily/popup_spin.h"
#include "events/daily/slot_machine.h"
#include "events/daily/spin.h"
#include "events/quests/global_event_observer.h"
#include "events/quests/popup_quest.h"
#include "events/quests/quest_utility.h"
#include "events/season/collector.h"
#include "events/season/popup_christmas_event.h"
#include "events/season/popup_christmas_reward.h"
#include "events/season/popup_collector.h"
#include "match3/board/interfaces/board_listeners.h"
#include "rewards/features.h"

namespace game {

namespace {

// The home knows no pause between two periods: whoever comes there begins the next one.
bool HasCollectorButton() {
    // Asked first, so that below the collector's level nothing is reset.
    if (PlayerData::Current().match3Data.level < CollectorUtility::match3LevelToShow) return false;
    // Asking for the button thus has an effect: with less than one second left it resets the
    // collector's data, and the button stays.
    if (CollectorUtility::GetRemainingTimeInSeconds() < 1) CollectorUtility::ResetCollectorData();
    return true;
}

} // namespace

void AddEvents() {
    Popup::AddPopup(PopupType::PopupDailyBonus, PopupDailyBonusTemplate);
    Popup::AddPopup(PopupType::PopupFreeGemAds, PopupFreeGemAdsTemplate);
    Popup::AddPopup(PopupType::PopupSpin, PopupSpinTemplate);
    Popup::AddPopup(PopupType::PopupSlotMachine, PopupSlotsMachineTemplate);

    Features(Feature::DailyBonus).available = DailyBonusUtility::Available;
    // From level 4 on. The button has a condition of its own, apart from available.
    Features(Feature::DailyBonus).button = [] { return PlayerData::Current().match3Data.level > 3; };
    // Held by reference: with a copy, the functions set below would never reach the row itself.
    FeatureRow& spin = Features(Feature::Spin);
    spin.available = SpinUtility::Available;
    spin.secondsLeft = SpinUtility::GetRemainingFreeSpinAdsDuration;
    spin.marker = SpinUtility::SpinAvailable;
    Features(Feature::SlotMachine).available = SlotMachine::Available;
    Features(Feature::FreeGemAds).available = [] {
        return PlayerData::Current().match3Data.level >= FreeGemAdsUtility::levelUnlock;
    };

    Popup::AddPopup(PopupType::PopupDailyQuest, PopupQuestTemplate);
    FeatureRow& quests = Features(Feature::DailyQuest);
    quests.available = QuestUtility::Available;
    quests.marker = QuestUtility::IsAnyClaimable;
    // Unlike the functions around it, this is called right here, and its result is what the
    // listeners keep.
    PlayerListeners::Instance().quests = MakeQuestTexts();
    GlobalEventObserver::Instance().Listen();

    Popup::AddPopup(PopupType::PopupCollector, PopupCollectorTemplate);
    Popup::AddPopup(PopupType::PopupIntroduceCollector, PopupIntroduceCollectorTemplate);
    FeatureRow& collector = Features(Feature::Collector);
    collector.available = CollectorUtility::Available;
    collector.button = HasCollectorButton;
    // Wrapped to turn the remaining time into the float that is returned here.
    collector.secondsLeft = [] { return float(CollectorUtility::GetRemainingTimeInSeconds()); };
    collector.marker = CollectorUtility::IsClaimable;
    // Ties the match board to the collector: hits on chips are handed to CollectItem.
    ZVMatch3::BoardListeners::Instance().chipHit = CollectorUtility::CollectItem;

    // These two get a popup but no feature row here, unlike the events above.
    Popup::AddPopup(PopupType::PopupChristmasEvent, PopupChristmasEventTemplate);
    Popup::AddPopup(PopupType::PopupChristmasReward, PopupChristmasRewardTemplate);
}

} // namespace game
