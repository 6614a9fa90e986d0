/*
 * Shows the seven day windows and hands out the current day's reward, single for a tap or doubled
 * for an ad. Each way to it ends in ReceiveDailyBonus, which pays, saves the claim and redraws the
 * windows. The button handlers carry no day of their own and ask DailyBonusUtility for it. A
 * countdown to midnight closes the pop-up, since what it shows is then out of date.
 */
#include "events/daily/popup_daily_bonus.h"

#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "events/daily/daily_bonus.h"
#include "events/daily/midnight.h"
#include "rewards/give_rewards.h"
#include "services/ads/ad_button_utility.h"
#include "services/ads/reported_ads.h"
#include "services/reports/app_event_tracker.h"

namespace game {

using engine::Ref;

namespace {

// Also when the pop-up has gone during the ad.
void ReceiveDailyBonus(int multiplier, Ref<PopupDailyBonus> asker) {
    // Read before the reward is given, as the callback below moves the day on, and the report
    // needs the one that was paid.
    const int day = DailyBonusUtility::GetCurrentDay();
    AudioManager::Play_SFX(AudioClipId::DailyBonus);
    GiveRewards(DailyBonusUtility::RewardsOf(day, multiplier), {.replaces = asker, .spacing = {2, 2}}, [] {
        DailyBonusUtility::SaveLastReceiveTimeAsPresent();
        DailyBonusUtility::IncreaseCurrentDay();
    });
    // Days count from 0 here and from 1 in the report: 2, 4 and 6 go out as d3, d5 and d7.
    if (day == 2 || day == 4 || day == 6) KW::Tracker::LogEvent("daily_bonus_d" + std::to_string(day + 1));
    if (asker) asker->UpdateDailyBonusUIPack();
}

} // namespace

void PopupDailyBonus::Show() {
    available = DailyBonusUtility::Available();
    ShowToday();
    if (!available) CountDown();
    AnimateShow();
}

void PopupDailyBonus::CameBack() {
    available = available || DailyBonusUtility::Available(); // after an ad the next one has yet to load
    ShowToday();
    CountDown();
}

void PopupDailyBonus::ShowToday() {
    look.nextRewardTime->object->Parent()->SetActive(!available);
    UpdateDailyBonusUIPack();
}

void PopupDailyBonus::CountDown() {
    // Begun again when the app comes back, so that it runs to the end of the day it is by then.
    countdown->Begin(SecondsToMidnight, {this, [](PopupDailyBonus& me) { me.CloseInternal(); }});
}

void PopupDailyBonus::UpdateDailyBonusUIPack() {
    // Once a claim has moved the day on, the next window is lit and its button can be tapped. What
    // holds back a second claim on the same day is the check that the handlers make, not this
    // drawing.
    const int today = DailyBonusUtility::GetCurrentDay();
    for (int day = 0; day < int(std::size(look.days)); day++) {
        const DayWindow& window = look.days[day];
        window.claim->interactable = day == today;
        window.selectImage->SetActive(day == today);
        window.x2RewardButton->object->SetActive(day == today && available);
        window.claimedObject->SetActive(day < today);
        window.comingsoonText->object->SetActive(day > today);
    }
}

// What was offered stays so: after an ad that was left early the next one has yet to load.
void PopupDailyBonus::ClaimButtonPressed() {
    const bool isOffered = available || DailyBonusUtility::Available();
    if (isOffered && !DailyBonusUtility::IsClaimedToday()) ReceiveDailyBonus(1, this);
}

void PopupDailyBonus::X2BonusPressed() {
    if (!DailyBonusUtility::Available()) return;
    ShowRewardedAd("daily_bonus", [me = Ref(this), day = DailyBonusUtility::GetCurrentDay()] {
        // The ad takes a while, and the bonus may have been claimed in the meantime. The current
        // day is then another one, and nothing more is paid.
        if (DailyBonusUtility::GetCurrentDay() == day) ReceiveDailyBonus(2, me);
    });
}

void PopupDailyBonus::CloseButtonPressed() {
    // Leaving with the reward still open claims it undoubled. CloseInternal isn't called in that
    // case, as GiveRewards is told to replace this pop-up.
    if (available && !DailyBonusUtility::IsClaimedToday())
        ReceiveDailyBonus(1, this);
    else
        CloseInternal();
    KW::AdButtonUtility::ShowAds(false);
}

namespace {

Ref<PopupDailyBonus> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "daily bonus", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupDailyBonus>();
    popup->look = AddDailyBonusLook(place);
    Popup::TurnRays(*popup->look.lightTransform, -30);
    popup->countdown = place.Add<CountdownText>();
    popup->countdown->text = popup->look.nextRewardTime;
    popup->look.closeButton->onClick += {popup, &PopupDailyBonus::CloseButtonPressed};
    for (int day = 0; day < int(std::size(popup->look.days)); day++) {
        const DayWindow& window = popup->look.days[day];
        window.dayText->SetText(CustomLocalization::GetWith("day_number", day + 1));
        // The seven windows share these handlers; UpdateDailyBonusUIPack leaves only the current
        // day's buttons within reach.
        window.claim->onClick += {popup, &PopupDailyBonus::ClaimButtonPressed};
        window.x2RewardButton->onClick += {popup, &PopupDailyBonus::X2BonusPressed};
    }
    return popup;
}

} // namespace

const engine::Template<PopupDailyBonus> PopupDailyBonusTemplate{"PopupDailyBonus", Recipe};

} // namespace game
