#pragma once

#include <functional>

#include "engine/draw/mesh.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// Lays a band along the cells of a belt. Its texture repeats with every cell and runs
// upwards with the belt.
void MakeBeltMesh(engine::Mesh& mesh, const LevelDefinition::ConveyorBelt& belt,
                  const std::function<engine::Vec3(IntVector2)>& centreOf, float cellSize);

} // namespace ZVMatch3
