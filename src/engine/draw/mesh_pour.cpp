/*
 * Turns the separate lists of a mesh into one Vertex after another, placed in the world. A list
 * counts only if it is exactly as long as the vertices; otherwise its default is used for all of
 * them.
 */
#include "engine/draw/mesh_pour.h"

#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

namespace engine {

glm::mat3 NormalMatrix(const Mat4& toWorld) {
    const glm::mat3 linear(toWorld);
    // Stretching x by 2 must halve the x of a normal, which the inverse transpose does. An object
    // flattened to nothing along an axis has no inverse, so its plain matrix has to do.
    return glm::determinant(linear) != 0 ? glm::transpose(glm::inverse(linear)) : linear;
}

void PourVertices(const Mesh& mesh, const Mat4& toWorld, Color color, std::span<Vertex> to) {
    const size_t count = mesh.vertices.size();
    const Vec3 x(toWorld[0]), y(toWorld[1]), z(toWorld[2]), origin(toWorld[3]);
    const Color32 plain = color;
    const bool tinted = mesh.colors.size() == count, textured = mesh.uv.size() == count;
    for (size_t i = 0; i < count; i++) {
        const Vec3& v = mesh.vertices[i];
        to[i] = {.position = origin + x * v.x + y * v.y + z * v.z,
                 .color = tinted ? Color32(Color(mesh.colors[i]) * color) : plain,
                 .uv = textured ? mesh.uv[i] : Vec2(0)};
    }
    if (mesh.uv2.size() == count)
        for (size_t i = 0; i < count; i++) to[i].uv2 = mesh.uv2[i];
    if (mesh.normals.size() == count) {
        const glm::mat3 turn = NormalMatrix(toWorld);
        for (size_t i = 0; i < count; i++) {
            Vec3 n = turn * mesh.normals[i];
            const float length = glm::length(n);
            // Normals are stored as 16-bit integers: a length of 1 becomes 32767. One of length 0
            // stays 0, as dividing by it would give no number.
            if (length > 0) n *= 32767 / length;
            for (int k = 0; k < 3; k++) to[i].normal[k] = int16_t(std::lrint(n[k]));
        }
    }
}

} // namespace engine
