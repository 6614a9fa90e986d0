#pragma once

#include <glm/mat3x3.hpp>
#include <span>

#include "engine/draw/mesh.h"

namespace engine {

// Turns normals with an object, and keeps them upright on faces that are stretched.
glm::mat3 NormalMatrix(const Mat4& toWorld);

// Writes a mesh's vertices as the renderer wants them, in the world. `to` has room for all.
void PourVertices(const Mesh& mesh, const Mat4& toWorld, Color color, std::span<Vertex> to);

} // namespace engine
