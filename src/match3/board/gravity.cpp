/*
 * Turns the four direction flags into lists of steps. All sixteen combinations are built once, on
 * first use, and the accessors return spans into the matching entry, which stay valid because the
 * table is static and constant. The jump search walks the board along the same force directions.
 */
#include "match3/board/gravity.h"

#include "match3/board/match3_game.h"

namespace ZVMatch3 {

namespace {

struct Steps {
    std::vector<IntVector2> force, ortho;
    std::vector<Gravity::SandflowDirection> sandflow;

    explicit Steps(int flags) {
        const bool up = flags & 1, down = flags & 2, left = flags & 4, right = flags & 8;
        if (up) force.push_back(IntVector2::up);
        if (down) force.push_back(IntVector2::down);
        if (left) force.push_back(IntVector2::left);
        if (right) force.push_back(IntVector2::right);

        // Up and down together still add the sideways pair only once.
        if (up || down) ortho.insert(ortho.end(), {IntVector2::right, IntVector2::left});
        if (left || right) ortho.insert(ortho.end(), {IntVector2::up, IntVector2::down});

        for (IntVector2 along : force) {
            // For down, (0,-1), the sides are left and then right, which gives the offsets (-1,-1)
            // and (1,-1).
            auto first = along.y ? IntVector2::left : IntVector2::up;
            for (IntVector2 side : {first, -first}) sandflow.push_back({side, side + along, along});
        }
    }
};

const Steps& StepsOf(const Gravity& gravity) {
    static const std::vector<Steps> all = [] {
        std::vector<Steps> made;
        for (int flags = 0; flags < 16; flags++) made.emplace_back(flags);
        return made;
    }();
    // The bits must match those read in the constructor of Steps: down and right give 2 + 8 = 10.
    return all[gravity.up | gravity.down << 1 | gravity.left << 2 | gravity.right << 3];
}

} // namespace

std::span<const IntVector2> Gravity::ForceDirections() const { return StepsOf(*this).force; }
std::span<const IntVector2> Gravity::OrthoDirections() const { return StepsOf(*this).ortho; }
std::span<const Gravity::SandflowDirection> Gravity::SandflowDirections() const {
    return StepsOf(*this).sandflow;
}

std::vector<Slot*> Gravity::FindSlotsToWhichCanJumpTo(IntVector2 origin, const Match3Game& game) const {
    std::vector<Slot*> found;
    // Starts two cells away, so the direct neighbour is never a target.
    for (IntVector2 direction : ForceDirections())
        for (IntVector2 at = origin + direction * 2; game.board.IsInBoard(at); at += direction)
            if (Slot* slot = game.GetSlot(at)) found.push_back(slot);
    return found;
}

} // namespace ZVMatch3
