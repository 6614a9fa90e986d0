#pragma once

#include "classic/blockers/block_interface.h"

namespace classic {

// Waits on its cell until milk reaches it.
class RescueFriend : public BlockInterface {
public:
    void Initialize() override;
    void BlockCrush(int, int) override {}
    void Rescue() override;
    bool IsPlayedAs(IdleAnimationType type) const override { return type == IdleAnimationType::RescueFriend; }
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

private:
    engine::Routine Leave();
};

} // namespace classic
