#pragma once

#include <vector>

#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Chip;
class Match3Game;

// Destroys the cells around a centre, ring by ring:
//
//     a bomb, radius 3      full squares, radius 2
//         2
//       1 1 1                   1 1 1
//     2 1 0 1 2                 1 0 1
//       1 1 1                   1 1 1
//         2
class ExplosionAction final : public BoardAction {
public:
    struct ExplosionSettings {
        Chip* bombChip = nullptr; // taken out of its cell; none when it has gone already
        IntVector2 position;
        int radius = 3; // rings, the centre being the first
        bool isHavingCarpet = false;
        bool isUsingBombAreaOfEffect = false; // else full squares
    };

    void Init(Match3Game& game, const ExplosionSettings& explosion);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoExplosion();

    Match3Game* game = nullptr;
    ExplosionSettings settings;
    std::vector<std::vector<Slot*>> circles; // by their distance
    Lock* globalSlotLock = nullptr;
    engine::Routine explosionEnumerator;
};

// The small cross of a missile that takes off.
class CrossExplosionAction final : public RoutineAction {
public:
    struct Parameters {
        int radius = 1;
        IntVector2 startPosition;
        Match3Game* game = nullptr;
        Chip* bombChip = nullptr;
        bool isHavingCarpet = false;
        bool explode = false; // pieces are blown away
    };

    void Init(const Parameters& explosion);

private:
    engine::Routine Work() override;

    Parameters parameters;
    std::vector<std::vector<Slot*>> circles; // the first is empty, so the centre is hit a moment later
    Lock* globalSlotLock = nullptr;
};

} // namespace ZVMatch3
