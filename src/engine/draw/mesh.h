#pragma once

#include <memory>
#include <vector>

#include "engine/draw/vertex.h"

namespace engine {

class RestingMesh;

// Triangles in an object's own space. Change the lists as you like, also every frame; lists that are shorter
// than `vertices` (or empty) stand for their default.
struct Mesh {
    std::vector<Vec3> vertices;
    std::vector<Vec2> uv, uv2;
    std::vector<Color32> colors; // white
    std::vector<Vec3> normals;   // towards the viewer, (0, 0, -1)
    // Each sub-mesh is drawn with a material of its own. Clockwise triangles face the viewer.
    std::vector<std::vector<uint32_t>> triangles{1};

    void Clear();
    // The smallest box around all vertices: its lowest and highest corner.
    struct Box {
        Vec3 min{0}, max{0};
    };
    Box Bounds() const;

    // The graphics processor keeps the mesh as it is now, so that drawing it costs the game next to nothing,
    // however many corners it has. What is changed later, also in a copy, is seen after another call.
    void Rest();
    std::shared_ptr<const RestingMesh> resting; // what it keeps; none: the lists are read in every frame
};

using MeshPtr = std::shared_ptr<Mesh>;

} // namespace engine
