#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/popups/popup_system.h"
#include "rewards/popup_reward.h"
#include "rewards/reward_type.h"

namespace game {

// How the player is told of goods.
struct RewardShow {
    // The pop-up that asked: it closes as this opens. Others stay beneath.
    engine::Ref<Popup::PopupBase> replaces;
    engine::Vec2 spacing{2, 3}; // between the items of a row, and between the rows
    std::string title;
    bool fly = true;           // to the counters; else the items shrink away
    bool countUp = true;       // coins and gems count up to their new total; else they change at once
    engine::Callback<> landed; // after each item that arrives and changes its counter
    engine::Callback<> closed; // the pop-up has gone; at once if there is none
};

// What every shop, event and ad pays with: credits the goods and saves them (for `also` see Credit), then
// opens PopupReward with an item for each. When an item lands, its counter on the screen changes.
//
//     GiveRewards({{RewardType::CurrencyGem, 120}, {RewardType::Match3BoosterBomb, 1}}, {.replaces = this});
engine::Ref<PopupReward> GiveRewards(const std::vector<Reward>& goods, const RewardShow& show = {},
                                     const std::function<void()>& also = {});

// Only the second half, for goods that have been credited already.
engine::Ref<PopupReward> ShowRewards(const std::vector<Reward>& goods, const RewardShow& show = {});

// Tells the counters on the screen what the player has now of that kind.
void TellCounter(RewardType type, bool countUp = true);

} // namespace game
