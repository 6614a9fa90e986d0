#pragma once

#include "engine/draw/mesh_renderer.h"

namespace ZVMatch3 {

class Match3Game;
class TilesSlotsProvider;

// Darkens everything but the cells of a lesson.
class TutorialMask : public engine::MeshRenderer {
public:
    void Show(const Match3Game& game, const TilesSlotsProvider& cells);
};

} // namespace ZVMatch3
