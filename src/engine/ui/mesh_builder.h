#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/draw/vertex.h"

namespace engine::ui {

// Takes the corners and triangles of a UI graphic, in its own space.
class MeshBuilder {
public:
    std::vector<UiVertex> vertices;
    std::vector<uint32_t> triangles;

    void Clear() {
        vertices.clear();
        triangles.clear();
    }

    // Four corners, as the triangles (0, 1, 2) and (2, 3, 0).
    void AddQuad(const std::array<UiVertex, 4>& corners) {
        const auto first = Count();
        vertices.insert(vertices.end(), corners.begin(), corners.end());
        triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
    }

    void AddVertex(const UiVertex& vertex) { vertices.push_back(vertex); }
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c) { triangles.insert(triangles.end(), {a, b, c}); }
    uint32_t Count() const { return uint32_t(vertices.size()); }
};

} // namespace engine::ui
