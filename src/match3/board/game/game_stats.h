#pragma once

#include <cstdint>
#include <vector>

#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

// What happened in a game, for tests of levels.
struct GameStats {
    enum class MoveType { Unknown = 0, Match = 1, PowerupActivation = 2, PowerupMix = 3, PowerupTap = 4 };
    struct Move {
        IntVector2 fromPosition, toPosition;
        MoveType moveType = MoveType::Unknown;
        int64_t frameWhenActivated = 0;
    };

    std::vector<Move> moves; // also those that matched nothing
    int initialSeed = 0;
    int goalsFromPowerups = 0, goalsFromUserMatches = 0, goalsFromInertion = 0;
    int matchesFromUser = 0, matchesFromInertion = 0;
    int powerupsCreatedFromUser = 0, powerupsCreatedFromInertion = 0;
    int powerupsUsedBySwipe = 0, powerupsMixed = 0, powerupsUsedByTap = 0;
    int noUsefulMovesTurns = 0;
};

} // namespace ZVMatch3
