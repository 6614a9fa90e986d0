#pragma once

#include "core/player/item_color.h"
#include "engine/math.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"

namespace ZVMatch3 {

class Chip;
class GrowingElementChip;
class Match3Game;

// A flower flies from its pot to a cell, whose piece gives way to one of the flower's colour that carries it.
class AnimateGrowingElementOnChip final : public RoutineAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        ItemColor itemColor = ItemColor::Red;
        engine::Vec3 worldPositionStart{0};
        const Chip* chipToConnectTo = nullptr; // carries the flower itself, if it is still there
        Slot* destinationSlot = nullptr; // none: the growing element chooses it when the flower sets out
        bool forceConvertChip = false;   // chipToConnectTo gives way too
        const GrowingElementChip* growingElement = nullptr;
    };

    void Init(const InitArguments& arguments);

private:
    engine::Routine Work() override;
    Chip& PieceForFlower(Slot& slot) const;

    InitArguments initArguments;
    Lock* slotLock = nullptr;
};

} // namespace ZVMatch3
