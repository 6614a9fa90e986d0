#pragma once

#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/interfaces/powerup_placement.h"

namespace ZVMatch3 {

// The hammer breaks one cell, the power hammer a row and a column.
class HammerHitAction final : public RoutineAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        PlacementCompleteArguments completeArguments;
    };

    // False where a hammer breaks nothing: a gingerbread man, a monster, a pile of stones.
    static bool CanHit(const Slot& slot, PowerupType type);

    void Init(const InitArguments& arguments);

private:
    engine::Routine Work() override;
    void ActivatePowerup();

    InitArguments initArguments;
};

} // namespace ZVMatch3
