#pragma once

#include "engine/math.h"
#include "match3/board/int_vector2.h"

// Pushes that only the eye sees: the pieces of a cell jump, and its spring brings them back.

namespace ZVMatch3 {

class Match3Game;
class Slot;

// Pushes what is drawn in a cell away from another cell.
void ApplyDisplace(Slot& slot, IntVector2 awayFrom, float offset);

// Pushes the square ring of cells at that distance from a centre outwards.
void AffectOuterCircleWithExplosion(const Match3Game& game, IntVector2 centre, int distance, float offset);

} // namespace ZVMatch3
