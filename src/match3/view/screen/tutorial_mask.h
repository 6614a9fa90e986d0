#pragma once

#include "engine/draw/mesh_renderer.h"

namespace ZVMatch3 {

class Match3Game;
class TilesSlotsProvider;

// Darkens everything but the cells of a lesson, or lets light shine around cells that may be chosen.
class TutorialMask : public engine::MeshRenderer {
public:
    void Show(const Match3Game& game, const TilesSlotsProvider& cells);
    void ShowLight(const Match3Game& game, const TilesSlotsProvider& cells);
    void LieOn(const Match3Game& game); // again, when the board has moved

private:
    void Begin(const Match3Game& game);
};

} // namespace ZVMatch3
