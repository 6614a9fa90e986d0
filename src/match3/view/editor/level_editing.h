#pragma once

#include "match3/board/levels/level_db.h"

// Changes of a whole level, for its editor. What stands on the cells moves with them.
namespace ZVMatch3 {

// So many columns and rows of holes more at each side.
void GrowLevel(LevelDefinition& level, IntVector2 margin);
// Only as large as its playing cells need, and 3 x 3 at least.
void TrimLevel(LevelDefinition& level);
// Nothing but holes; monsters stay.
void ClearLevel(LevelDefinition& level);
// Chooses colours for the cells that leave them open, with moves to begin with.
void PopulateBoardRandom(LevelDefinition& level);

// Every generator gets a list of first pieces, even if it is empty, so that there is one to add to.
void GiveGeneratorsLists(LevelDefinition& level);

// As their file has them: without empty lists, and a cell's place goes without saying. Which level is being
// edited is nobody else's business.
LevelDB ForFile(const LevelDB& levels);

} // namespace ZVMatch3
