#pragma once

#include <vector>

#include "core/player/match3_enums.h"
#include "match3/board/goals/action_score.h"

namespace ZVMatch3 {

class BoardGeometry;
class Match3Goals;
class Slot;

// Every pair of neighbours that a swap would combine now. Most pairs are listed more than once.
class PowerupCombines {
public:
    enum class CombineType {
        Unknown = 0,
        DoubleSeekingMissle = 1,
        DoubleRocket = 2,
        DoubleBomb = 3,
        DoubleDiscoBall = 4,
        DiscoBallColor = 5,
        DiscoBallSeekingMissle = 6,
        DiscoBallRocket = 7,
        DiscoBallBomb = 8,
        RocketSeekingMissle = 9,
        RocketBomb = 10,
        BombSeekingMissle = 11
    };

    struct PowerupCombine {
        Slot* powerupSlot = nullptr;
        Slot* exchangeSlot = nullptr;

        CombineType GetCombineType() const;
        int Count(ChipType chipType) const; // of the two
        int Count(ChipType chipType, ChipType chipType2) const;
        ActionScore GetActionScore(BoardGeometry& geometry, Match3Goals& goals) const;
    };

    std::vector<PowerupCombine> combines;

    PowerupCombines() { combines.reserve(100); }

    void Fill(const BoardGeometry& geometry);
    // In one list that the next call overwrites.
    const std::vector<const PowerupCombine*>& FilterCombines(CombineType combineType);

private:
    std::vector<const PowerupCombine*> filteredCombines;
};

} // namespace ZVMatch3
