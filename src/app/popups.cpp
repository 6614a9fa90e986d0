/*
 * Pairs pop-up types with the templates they are built from, so that whoever asks for a pop-up
 * needs to know its type and not its template. The level flow, the shop and the win streak are
 * called first; the pop-ups that remain are entered here directly.
 */
#include "app/popups.h"

#include "core/popups/popup_system.h"
#include "events/season/win_streak.h"
#include "flow/lessons/popup_lite_tutorial.h"
#include "flow/level/level_popups.h"
#include "flow/settings/popup_quit_game.h"
#include "flow/settings/popup_rating.h"
#include "flow/settings/popup_select_jewel.h"
#include "flow/settings/popup_setting.h"
#include "home/hud/popup_require_challenge.h"
#include "rewards/popup_reward.h"
#include "shop/open_shop.h"

void RegisterPopups() {
    using game::PopupType;
    game::AddLevelFlowPopups();
    game::OpenShop();
    game::BeginWinStreak();
    Popup::AddPopup(PopupType::PopupReward, game::PopupRewardTemplate);
    Popup::AddPopup(PopupType::PopupSetting, game::PopupSettingTemplate);
    Popup::AddPopup(PopupType::PopupQuitGame, game::PopupQuitGameTemplate);
    Popup::AddPopup(PopupType::PopupRating, game::PopupRatingTemplate);
    Popup::AddPopup(PopupType::PopupSelectJewel, game::PopupSelectJewelTemplate);
    Popup::AddPopup(PopupType::PopupLiteTutorial, game::PopupLiteTutorialTemplate);
    // The names of type and template differ here, yet the two belong together.
    Popup::AddPopup(PopupType::PopupRequirePlayMatch3, game::PopupRequireChallengeTemplate);
}
