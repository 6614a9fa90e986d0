#include "engine/draw/mesh.h"

#include "engine/draw/resting_mesh.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace engine {

void Mesh::Clear() {
    vertices.clear();
    uv.clear();
    uv2.clear();
    colors.clear();
    normals.clear();
    triangles.resize(1);
    triangles[0].clear();
    resting = nullptr;
}

Mesh::Box Mesh::Bounds() const {
    if (vertices.empty()) return {};
    Box box{vertices[0], vertices[0]};
    for (const Vec3& v : vertices) {
        box.min = glm::min(box.min, v);
        box.max = glm::max(box.max, v);
    }
    return box;
}

void Mesh::Rest() { resting = std::make_shared<RestingMesh>(*this); }

void Mesh::RecalculateNormals() {
    normals.assign(vertices.size(), Vec3(0));
    for (const auto& part : triangles) {
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            const Vec3 &a = vertices[part[i]], &b = vertices[part[i + 1]], &c = vertices[part[i + 2]];
            Vec3 normal = glm::cross(b - a, c - a); // as long as the triangle is large: large ones count more
            for (int k = 0; k < 3; k++) normals[part[i + k]] += normal;
        }
    }
    for (Vec3& n : normals) {
        float length = glm::length(n);
        n = length > 0 ? n / length : Vec3(0, 0, -1);
    }
}

} // namespace engine
