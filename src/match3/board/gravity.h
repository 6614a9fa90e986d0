#pragma once

#include <span>
#include <vector>

#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Match3Game;
class Slot;

// The directions in which what is in a cell moves on. The steps derived from them are fixed tables, looked up
// by the four flags.
struct Gravity {
    // A diagonal step, by which pieces flow like sand: `direction` sideways, then `forceDirection` with
    // gravity.
    struct SandflowDirection {
        IntVector2 direction;
        IntVector2 offset; // both together
        IntVector2 forceDirection;
    };

    bool up = false, down = false, left = false, right = false;

    std::span<const IntVector2> ForceDirections() const;
    // The ways across them, in which neighbours are compared.
    std::span<const IntVector2> OrthoDirections() const;
    std::span<const SandflowDirection> SandflowDirections() const;

    // The cells along each direction behind the direct neighbour, nearest first; holes are passed over.
    std::vector<Slot*> FindSlotsToWhichCanJumpTo(IntVector2 origin, const Match3Game& game) const;
};

} // namespace ZVMatch3
