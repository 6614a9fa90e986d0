#pragma once

#include "engine/template.h"
#include "events/season/christmas_panel.h"
#include "rewards/popup_owed_reward.h"

namespace game {

// Pays what every second win in a row has earned: the last win is added to the season's panel, and the reward
// leaves its tree. Until that was to be seen it stays due.
class PopupChristmasReward : public PopupOwedReward {
public:
    engine::Ref<ChristmasPanel> christmasPanel;
    engine::Ref<engine::SceneObject> restingPlace; // of the reward

    bool CanClose() const override { return canClose && isThere; }
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    const Doubling& Ad() const override;
    std::vector<Reward> Goods() const override;
    engine::Routine Appear();

    bool wasSeen = false;
    bool isThere = false; // the reward has come to its place
};

extern const engine::Template<PopupChristmasReward> PopupChristmasRewardTemplate;

} // namespace game
