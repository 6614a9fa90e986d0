#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "events/looks/streak_look.h"
#include "rewards/reward_item.h"

namespace game {

// Pays what every second win in a row has earned, twice as much for an ad. However it closes, the reward is
// the player's; a game killed before that shows it again.
class PopupChristmasReward : public Popup::PopupBase {
public:
    static Reward RewardFor(int wins); // from 2 on: of the step that was reached last

    StreakRewardLook look;
    engine::Ref<RewardItemController> item;
    bool canCollect = true, canX2Reward = true;
    int multipier = 1;

    void BtnX2Reward();
    void PlayCollectItems();
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    engine::Routine Appear();
    void DoubleReward();
    Reward reward;
};

extern const engine::Template<PopupChristmasReward> PopupChristmasRewardTemplate;

} // namespace game
