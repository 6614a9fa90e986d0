#pragma once

#include "rewards/popup_reward.h"

namespace game {

// An ad doubles an owed reward, once. That is kept until the player has the reward, whatever ends the game
// before.
struct Doubling {
    const char* key;      // in the settings store
    const char* position; // of the ad, in reports

    int Times() const; // that the reward counts: 1, or 2
    void SetTimes(int times) const;
};

// Shows a reward that the player gets as this closes: it is owed until then, and comes again after a kill.
class PopupOwedReward : public PopupReward {
public:
    engine::Ref<engine::ui::Button> btnX2Reward;
    void AddOffer(const engine::ui::Builder& place, engine::Vec2 at); // makes that button
    void BtnX2Reward();

    void Show() override;

protected:
    virtual const Doubling& Ad() const = 0;
    virtual std::vector<Reward> Goods() const = 0; // as they are owed now
    void AddGoods();

private:
    void Doubled();
    void ShowOffer();
};

} // namespace game
