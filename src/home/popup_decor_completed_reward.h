#pragma once

#include "engine/ui/button.h"
#include "rewards/popup_reward.h"

namespace Decor {

// The reward for a finished room, which an ad doubles. However it closes, the player has it then.
class PopupDecorCompletedReward : public game::PopupReward {
public:
    engine::Ref<engine::ui::Button> btnX2Reward;

    void BtnX2Reward();

    void Show() override;
    void Close(bool forceDestroying) override;

private:
    void Doubled();

    int roomId = 0;
    bool canX2Reward = true;
};

extern const engine::Template<PopupDecorCompletedReward> PopupDecorCompletedRewardTemplate;

} // namespace Decor
