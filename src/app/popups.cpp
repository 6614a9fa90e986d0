#include "app/popups.h"

#include "core/popups/popup_system.h"
#include "flow/lessons/popup_lite_tutorial.h"
#include "flow/level/level_popups.h"
#include "flow/settings/popup_quit_game.h"
#include "flow/settings/popup_setting.h"
#include "home/hud/popup_require_challenge.h"
#include "rewards/popup_reward.h"

void RegisterPopups() {
    using game::PopupType;
    game::AddLevelFlowPopups();
    Popup::AddPopup(PopupType::PopupReward, game::PopupRewardTemplate);
    Popup::AddPopup(PopupType::PopupSetting, game::PopupSettingTemplate);
    Popup::AddPopup(PopupType::PopupQuitGame, game::PopupQuitGameTemplate);
    Popup::AddPopup(PopupType::PopupLiteTutorial, game::PopupLiteTutorialTemplate);
    Popup::AddPopup(PopupType::PopupRequirePlayMatch3, game::PopupRequireChallengeTemplate);
}
