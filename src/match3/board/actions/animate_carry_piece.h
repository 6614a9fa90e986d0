#pragma once

#include "engine/curve.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

// A power-up rises out of one cell, flies to another and is placed there.
class AnimateCarryPiece final : public RoutineAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        ChipType chipType = ChipType::Bomb;
        IntVector2 originPosition;
        Slot* destinationSlot = nullptr;
    };

    void Init(const InitArguments& arguments);

private:
    engine::Routine Work() override;
    engine::Routine Grow();
    engine::Routine Move(engine::Vec3 from, engine::Vec3 to, float duration, engine::Curve curve);

    InitArguments initArguments;
    engine::Ref<TransformView> view;
    Lock* slotLock = nullptr;
};

} // namespace ZVMatch3
