/*
 * Hands the pop-up system one template for each of two pop-up types, in two calls that share no
 * state.
 */
#include "events/season/win_streak.h"

#include "core/popups/popup_system.h"
#include "events/season/popup_christmas_event.h"
#include "events/season/popup_christmas_reward.h"

void game::BeginWinStreak() {
    Popup::AddPopup(PopupType::PopupChristmasEvent, PopupChristmasEventTemplate);
    Popup::AddPopup(PopupType::PopupChristmasReward, PopupChristmasRewardTemplate);
}
