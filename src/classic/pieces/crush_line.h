#pragma once

#include "classic/board/board_manager.h"

namespace classic {

// Hits a row or a column from a cell outwards, in both directions at once, but not the cell itself. Jelly is
// carried on from the first painted cell. `hit` says what is the same for all of them.
engine::Routine CrushLine(int x, int y, bool isAcross, Hit hit);

} // namespace classic
