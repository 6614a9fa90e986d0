#pragma once

#include "classic/blockers/block_interface.h"

namespace classic {

// Shoots a chocolate jail around a piece every few turns. A hit stuns it for one; only a hammer breaks it.
class PastryBag : public BlockInterface {
public:
    int makeTurnCount = 1; // turns that it rests
    int currentTurnCount = 0;
    bool isCrushed = false, isStunned = false;

    bool EnableBoosterHammer() const override { return !isCrushed; }
    void Initialize() override;
    void BlockCrush(int fromCrushId, int subId) override;
    engine::Routine ShotChocolate(); // once a turn
    void CrushByBooster(Match3::BoosterType kind) override;
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

private:
    bool isActing = false;                              // it does one thing at a time
    engine::Ref<engine::SceneObject> mObjCrushedEffect; // while it is stunned

    engine::Routine Stun();
    engine::Routine WakeUp();
    engine::Routine DoShotChocolate();
    engine::Routine EndAct();
    engine::Routine Break();
    std::vector<engine::Ref<Slot>> Targets() const;
};

} // namespace classic
