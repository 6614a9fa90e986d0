/*
 * Declares the pop-up that gets its goods and their doubling from RoomReward, and keeps in roomId
 * the room it was filled for.
 */
#pragma once

#include "engine/template.h"
#include "rewards/popup_owed_reward.h"

namespace Decor {

// The reward for a finished room.
class PopupDecorCompletedReward : public game::PopupOwedReward {
public:
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    const game::Doubling& Ad() const override;
    std::vector<game::Reward> Goods() const override;

    int roomId = 0;
};

extern const engine::Template<PopupDecorCompletedReward> PopupDecorCompletedRewardTemplate;

} // namespace Decor
