#pragma once

#include "classic/pieces/chip.h"

namespace classic {

// A plain piece. As a chameleon it changes its colour after each turn; one with moves gives five.
class SimpleChip : public Chip {
public:
    SimpleChipSubType subType = SimpleChipSubType::None;
    bool increaseMoveCount = false;

    void SetPowerupChameleon();
    void DoDynamic(); // the chameleon's turn
    void AttachOCCToken() {}

    SimpleChip() { chipType = ChipType::SimpleChip; }
    void GivenBack() override;
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

protected:
    engine::Routine DestroyChipFunction() override;

private:
    engine::Ref<engine::SceneObject> ObjChameleonIdle;
    engine::Routine ChangeColor();
};

} // namespace classic
