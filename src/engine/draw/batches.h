#pragma once

#include "engine/draw/draw_list.h"
#include "engine/draw/render_texture.h"

namespace engine {

// What one camera sees.
struct View {
    Mat4 viewProjection{1};
    Vec3 position{0}, forward{0, 0, 1};
    bool byDistance = false; // sort by the distance from the position, not along `forward`
    uint32_t layers = ~0u;
    Clearing clearing = Clearing::All;
    Color background;
    int width = 0, height = 0; // of the target
};

// The triangles of a list in the order of drawing, those with the same look taken together.
struct Batches {
    struct Batch {
        Look look;
        size_t first, count; // indices
        int kept = -1;       // those of a resting mesh, as the list counts them
    };
    std::vector<uint32_t> indices;
    std::vector<Batch> all;

    // What the view sees, while it is sorted.
    struct Key {
        uint64_t place; // what writes depth first | sorting layer | order | nearness
        uint32_t item;
    };
    std::vector<Key> seen, sorted;
};

// Sorts what a view sees. What `batches` held is replaced, its room used again.
void Arrange(const DrawList& list, const View& view, Batches& batches);

} // namespace engine
