#pragma once

#include <cstdint>
#include <vector>

#include "distances.h"

namespace cars {

struct Triangles {
    std::vector<Vec3> corners, normals;
    std::vector<uint32_t> indices; // clockwise seen from outside
};

// How much a surface may be simplified.
struct Fineness {
    float cell = 0.008f;   // what is smaller gets lost
    float error = 0.0012f; // how far the triangles may lie beside the surface
    float longest = 0.09f; // edge
    float bend = 8e-4f;    // squared length of an edge times how much the normals of its ends differ: more
                           // smears reflections
    bool isEven = false;   // triangles of an even shape, for what reflects
    Distance crease; // 0 along lines that edges follow and never cross: where a bevel or a colour begins
    Distance hidden; // below 0 where nobody looks: coarse
};

Triangles MeshOf(const Distance& shape, const Box& box, const Fineness& fineness);

} // namespace cars
