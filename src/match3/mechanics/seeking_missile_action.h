#pragma once

#include "core/player/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"

namespace ZVMatch3 {

class Match3Game;

// A missile flies to the cell that helps the goals most, chosen when it is set up.
class SeekingMissileAction final : public BoardAction {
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
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoFly();
    void Land();

    Parameters parameters;
    Lock* targetLock = nullptr;
    Lock* sourceLock = nullptr;
    Slot* endSlot = nullptr;
    engine::Routine flyRoutine;
    float deltaTime = 0;
};

// Several missiles from one cell, one after another.
class ComboSeekingMissileAction final : public BoardAction {
public:
    struct Parameters {
        int rocketsCount = 3;
        Match3Game* game = nullptr;
        Slot* startSlot = nullptr;
        bool isHavingCarpet = false;
    };

    void Init(const Parameters& missiles);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine ShootRockets();

    Parameters parameters;
    Lock* sourceLock = nullptr;
    engine::Routine shootRocketsRoutine;
};

} // namespace ZVMatch3
