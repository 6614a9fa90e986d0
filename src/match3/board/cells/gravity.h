#pragma once

#include <array>
#include <span>
#include <utility>
#include <vector>

#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Match3Game;
class Slot;

// The directions in which what is in a cell moves on. The steps derived from them are a table by the four
// flags, since every cell asks for them in every step.
struct Gravity {
    // A diagonal step, by which pieces flow like sand: `direction` sideways, then `forceDirection` with
    // gravity.
    struct SandflowDirection {
        IntVector2 direction;
        IntVector2 offset; // both together
        IntVector2 forceDirection;
    };

    bool up = false, down = false, left = false, right = false;

    std::span<const IntVector2> ForceDirections() const { return {Steps().force.data(), Steps().forceCount}; }
    // The ways across them, in which neighbours are compared.
    std::span<const IntVector2> OrthoDirections() const { return {Steps().ortho.data(), Steps().orthoCount}; }

    std::span<const SandflowDirection> SandflowDirections() const {
        return {Steps().sandflow.data(), Steps().forceCount * 2};
    }

    // The cells along each direction behind the direct neighbour, nearest first; holes are passed over.
    std::vector<Slot*> FindSlotsToWhichCanJumpTo(IntVector2 origin, const Match3Game& game) const;

private:
    struct DerivedSteps {
        std::array<IntVector2, 4> force, ortho;
        std::array<SandflowDirection, 8> sandflow;
        size_t forceCount = 0, orthoCount = 0;

        constexpr explicit DerivedSteps(int flags) {
            const bool up = flags & 1, down = flags & 2, left = flags & 4, right = flags & 8;
            if (up) force[forceCount++] = IntVector2::up;
            if (down) force[forceCount++] = IntVector2::down;
            if (left) force[forceCount++] = IntVector2::left;
            if (right) force[forceCount++] = IntVector2::right;

            if (up || down)
                for (IntVector2 side : {IntVector2::right, IntVector2::left}) ortho[orthoCount++] = side;
            if (left || right)
                for (IntVector2 side : {IntVector2::up, IntVector2::down}) ortho[orthoCount++] = side;

            for (size_t i = 0; i < forceCount; i++) {
                const IntVector2 along = force[i], first = along.y ? IntVector2::left : IntVector2::up;
                sandflow[i * 2] = {first, first + along, along};
                sandflow[i * 2 + 1] = {-first, along - first, along};
            }
        }
    };
    static const std::array<DerivedSteps, 16> table;

    const DerivedSteps& Steps() const { return table[up | down << 1 | left << 2 | right << 3]; }
};

inline constexpr std::array<Gravity::DerivedSteps, 16> Gravity::table = [] {
    return []<size_t... Flags>(std::index_sequence<Flags...>) {
        return std::array{DerivedSteps(int(Flags))...};
    }(std::make_index_sequence<16>());
}();

} // namespace ZVMatch3
