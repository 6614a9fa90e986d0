#pragma once

#include "engine/draw/mesh.h"

#include <span>

namespace engine {

// Writes a mesh's vertices as the renderer wants them, in the world. `to` has room for all.
void PourVertices(const Mesh& mesh, const Mat4& toWorld, Color color, std::span<Vertex> to);

} // namespace engine
