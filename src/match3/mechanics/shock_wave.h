#pragma once

#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Match3Game;
class Slot;

// Pushes what is drawn in a cell away from another; the cell's spring brings it back.
void ApplyDisplace(const Match3Game& game, Slot& slot, IntVector2 awayFrom, float offset);

// Pushes the square ring of cells around a centre outwards.
void AffectOuterCircleWithExplosion(const Match3Game& game, IntVector2 centre, int radius, float offset);

} // namespace ZVMatch3
