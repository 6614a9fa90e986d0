/*
 * Flattens a mesh into one vertex and one index list, and moves them into OpenGL buffers at the
 * first Ready(), after which the lists here are emptied.
 */
#include "engine/draw/resting_mesh.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu.h"
#include "engine/draw/mesh_pour.h"

namespace engine {

RestingMesh::RestingMesh(const Mesh& mesh) : bounds(mesh.Bounds()), vertices(mesh.vertices.size()) {
    PourVertices(mesh, Mat4(1), White, vertices);
    for (const std::vector<uint32_t>& triangles : mesh.triangles) {
        // Noted before the indices are added: sub-meshes of 6 and 3 indices become {0, 6} and {6,
        // 3}.
        parts.push_back({indices.size(), triangles.size()});
        for (uint32_t i : triangles) indices.push_back(i < vertices.size() ? i : 0);
    }
}

RestingMesh::~RestingMesh() {
    if (!array) return;
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
}

unsigned RestingMesh::Ready() const {
    if (array) return array;
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    vertexBuffer = gpu::NewVertexBuffer();
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_STATIC_DRAW);
    glGenBuffers(1, &indexBuffer);
    // The vertex array remembers this binding, so it must still be bound here.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
    vertices = {};
    indices = {};
    return array;
}

} // namespace engine
