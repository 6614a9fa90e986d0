/*
 * Ties PopupRewardTemplate to the type by which ShowRewards opens it.
 */
#include "rewards/add_rewards.h"

#include "core/popups/popup_system.h"
#include "rewards/popup_reward.h"

void game::AddRewards() { Popup::AddPopup(PopupType::PopupReward, PopupRewardTemplate); }
