#pragma once

#include "engine/draw/mesh_renderer.h"
#include "engine/motion/tween.h"

namespace ZVMatch3 {

class Match3Game;
class TilesSlotsProvider;

// Darkens everything but the cells of a lesson, or lets light shine around cells that may be chosen.
class TutorialMask : public engine::MeshRenderer {
public:
    TutorialMask() { material = std::make_shared<engine::Material>(); }

    void Show(const Match3Game& game, const TilesSlotsProvider& cells);
    void ShowLight(const Match3Game& game, const TilesSlotsProvider& cells);
    void LieOn(const Match3Game& game); // again, when the board has moved
    void Hide();

private:
    void Begin(const Match3Game& game);
    engine::Tween FadeTo(float alpha);
};

} // namespace ZVMatch3
