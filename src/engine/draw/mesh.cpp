/*
 * Empties a mesh, measures the box around its vertices and makes the resting copy of it.
 */
#include "engine/draw/mesh.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/draw/resting_mesh.h"

namespace engine {

void Mesh::Clear() {
    vertices.clear();
    uv.clear();
    uv2.clear();
    colors.clear();
    normals.clear();
    // One empty sub-mesh stays, as in a new Mesh.
    triangles.resize(1);
    triangles[0].clear();
    resting = nullptr;
}

Mesh::Box Mesh::Bounds() const {
    if (vertices.empty()) return {};
    // Starting from a real vertex keeps the origin out of the box.
    Box box{vertices[0], vertices[0]};
    for (const Vec3& v : vertices) {
        box.min = glm::min(box.min, v);
        box.max = glm::max(box.max, v);
    }
    return box;
}

void Mesh::Rest() { resting = std::make_shared<RestingMesh>(*this); }

} // namespace engine
