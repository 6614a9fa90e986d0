#pragma once

#include "engine/template.h"

// Everything that the board's pools hold, side by side, as a board shows it: pieces, obstacles with their
// layers, and what flies.
namespace ZVMatch3 {

void PieceGalleryRecipe(engine::Builder& build);

} // namespace ZVMatch3
