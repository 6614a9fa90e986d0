#pragma once

#include <vector>

#include "core/player/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"

namespace ZVMatch3 {

class FlyingPieceView;
class Match3Game;
struct MissileLeg;

// A missile flies to the cell that helps the goals most, chosen when it is set up.
class SeekingMissileAction final : public RoutineAction {
public:
    struct Parameters {
        bool hasOtherChip = false; // it carries a bomb or a rocket, which fires where it lands
        ChipType otherChipType = ChipType::Bomb;
        Match3Game* game = nullptr;
        Slot* startSlot = nullptr;
        bool isHavingCarpet = false;
        bool doCrossExplosion = false; // at take-off
    };

    void Init(const Parameters& missile);

private:
    engine::Routine Work() override;
    engine::Routine Fly(std::vector<MissileLeg> way, engine::Ref<FlyingPieceView> view);
    void Land();

    Parameters parameters;
    Lock* targetLock = nullptr;
    Lock* sourceLock = nullptr;
    Slot* endSlot = nullptr;
};

// Several missiles from one cell, one after another.
class ComboSeekingMissileAction final : public RoutineAction {
public:
    struct Parameters {
        int rocketsCount = 3;
        Match3Game* game = nullptr;
        Slot* startSlot = nullptr;
        bool isHavingCarpet = false;
    };

    void Init(const Parameters& missiles);

private:
    engine::Routine Work() override;

    Parameters parameters;
    Lock* sourceLock = nullptr;
};

} // namespace ZVMatch3
