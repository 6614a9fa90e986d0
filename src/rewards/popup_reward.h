#pragma once

#include <functional>
#include <vector>

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "rewards/looks/reward_look.h"
#include "rewards/reward_item.h"

namespace game {

// Shows goods that the player has been given; a tap sends each to its counter. GiveRewards opens it.
class PopupReward : public Popup::PopupBase {
public:
    // Coins, gems and lives go to the upper row, all else to the lower one. None if that kind has no item.
    engine::Ref<RewardItemController> Add(RewardType type, int count);
    void SetTitle(const std::string& title); // an empty one is ignored
    // Spreads the items, which grow into view: so far apart in a row, and so far between the rows.
    void Align(float titleX, float titleY);
    void PlayCollectItems();

    void Show() override;
    void Update() override; // the goods step back while another pop-up lies over this one
    void Close(bool forceDestroying) override;

    bool canCollect = true;           // until it is done
    bool playCollectAnimation = true; // the items fly; else they shrink away
    std::vector<engine::Ref<RewardItemController>> currencyRewards, playRewards;

    RewardLook look;

protected:
    void ForEachItem(const std::function<void(RewardItemController&)>& action);
};

extern const engine::Template<PopupReward> PopupRewardTemplate;

// The two rows of goods alone, without a pop-up around them.
struct RewardItemAligner {
    engine::Ref<RewardItemController> Add(RewardType type, int count); // seconds of lives as "00:30:00"
    void Align(float titleX, float titleY);
    std::vector<engine::Ref<RewardItemController>> GetList() const; // the upper row first

    std::vector<engine::Ref<RewardItemController>> currencyRewards, playRewards;
};

} // namespace game
