#pragma once

#include <optional>

#include "engine/draw/sprite_renderer.h"
#include "match3/view/pieces/piece_edge.h"

namespace ZVMatch3 {

// A picture of a thing on the board that moves.
class PieceSprite : public engine::SpriteRenderer {
public:
    std::optional<PieceEdge> edge;

    void Draw(engine::DrawList& list) override;
};

} // namespace ZVMatch3
