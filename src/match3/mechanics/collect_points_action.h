#pragma once

#include "core/player/item_color.h"
#include "engine/math.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/cells/slot_destroy_params.h"

namespace ZVMatch3 {

struct DestroyIslandArguments;
class Match3Game;

// Points that pop up where something was destroyed, and count when they have appeared. The static operations
// say what brings how many; each raises scoreAdded of the destruction.
class CollectPointsAction final : public RoutineAction {
public:
    struct InitArguments {
        int count = 0;
        int matchesCount = 0; // 0 to 5: how far the move had come
        engine::Vec3 localPosition{0};
        Match3Game* game = nullptr;
        bool isBlocker = false;
        ItemColor itemColor = ItemColor::Unknown;

        // Worth more with each match of the move.
        void SetCount(int desiredCount, int numMatches);
    };

    static void OnIslandDestroy(const DestroyIslandArguments& arguments);
    static void OnChipDestroy(Chip& chip, const SharedDestroyParams& destroyParams);
    static void OnSlotDestroy(Slot& slot, const SharedDestroyParams& destroyParams);
    static void OnBlockerDestroy(Slot* slot, const SharedDestroyParams& destroyParams); // nothing for none

    void Init(const InitArguments& arguments);

private:
    engine::Routine Work() override;

    InitArguments initArguments;
};

} // namespace ZVMatch3
