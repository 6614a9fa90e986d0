#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/mesh_builder.h"

namespace game {

// A frame around a free quadrilateral. The corners span its inner area, in the owner's own space; the
// sprite's borders grow outwards from it, and the middle of each is repeated along its edge at the sprite's
// own size:
//
//           +--+------+------+---+--+
//           |  | <- the last one is cut     each edge begins at the corner where the one before it ends:
//           +--tl---------------tr--+       bl -> br -> tr -> tl -> bl
//           |  |   innerColor    |  |
//           +--bl---------------br--+
//           |  |      |      |   |  |
//           +--+------+------+---+--+
struct DistortedImageRenderer {
    engine::Color color = engine::Clear;
    const engine::Sprite* sprite = nullptr;
    engine::Vec3 tl{0}, tr{0}, bl{0}, br{0};
    engine::Color innerColor = engine::Clear;

    // In place of what the mesh holds. It stays empty without a sprite, a middle to repeat, or four real
    // corners.
    void FillMeshDistortCorners(engine::ui::MeshBuilder& mesh) const;

    // Whether no two neighbouring corners are the same, and no two neighbouring edges parallel.
    bool HasCorners() const;
};

// How many tiles an edge begins; an edge of whole tiles gets no sliver after them. One that leads far out of
// sight would take all memory: it has the most that there may be.
int TilesOn(float length, float tile);

} // namespace game
