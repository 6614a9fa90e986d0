#pragma once

#include "engine/draw/mesh.h"

namespace engine {

// A mesh that the graphics processor keeps, in its object's own space. It is sent there when first drawn.
class RestingMesh {
public:
    explicit RestingMesh(const Mesh& mesh);
    ~RestingMesh();
    RestingMesh(const RestingMesh&) = delete;

    const Mesh::Box bounds;
    struct Part {
        size_t first, count; // indices
    };
    std::vector<Part> parts; // a sub-mesh each

    // The vertex array in OpenGL. Only the renderer asks.
    unsigned Ready() const;

private:
    mutable std::vector<Vertex> vertices; // until they are sent
    mutable std::vector<uint32_t> indices;
    mutable unsigned array = 0, vertexBuffer = 0, indexBuffer = 0;
};

} // namespace engine
