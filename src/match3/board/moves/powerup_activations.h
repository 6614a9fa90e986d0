#pragma once

#include <vector>

#include "core/player/match3_enums.h"
#include "match3/board/goals/action_score.h"

namespace ZVMatch3 {

class BoardGeometry;
class Match3Goals;
class Slot;

// Every way to fire a single power-up now: a tap, or a swap with a neighbour.
class PowerupActivations {
public:
    struct PowerupActivation {
        Slot* powerupSlot = nullptr;
        ChipType powerupType = ChipType::Bomb;
        Slot* exchangeSlot = nullptr; // none for a tap

        bool IsTap() const { return !exchangeSlot; }
        bool IsSwipe() const { return exchangeSlot; }
        ActionScore GetActionScore(BoardGeometry& geometry, Match3Goals& goals) const;
    };

    std::vector<PowerupActivation> powerups;

    PowerupActivations() { powerups.reserve(100); }

    void Fill(const BoardGeometry& geometry);
    // Those that a power-up of that kind would have in the cell.
    static std::vector<PowerupActivation> CreatePotentialActivations(ChipType chipType, Slot& slot);
};

} // namespace ZVMatch3
