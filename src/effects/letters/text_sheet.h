#pragma once

#include "engine/draw/mesh.h"

namespace game {

// A sheet of so many cells, each a unit long, for a text that is bent. Vertices lie in rows, the lowest
// first, beginning at `corner`.
void AddSheet(engine::Mesh& mesh, int width, int height, engine::Vec2 corner);

} // namespace game
