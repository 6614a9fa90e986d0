#pragma once

#include <vector>

#include "engine/draw/mesh_renderer.h"
#include "match3/board/interfaces/board_screen.h"

namespace ZVMatch3 {

// Gives parts of the board other materials when its stage is hard.
class DifficultyLooks : public engine::Component, public DifficultyChanger {
public:
    struct MaterialChange {
        Difficulty difficulty = Difficulty::Normal;
        engine::MaterialPtr material;
        engine::Ref<engine::MeshRenderer> renderer;
    };
    std::vector<MaterialChange> changes;

    void Apply(Difficulty difficulty) override;
};

// Puts another border around the boards of hard stages. To be called after AddBoardSurface().
void AddDifficultyLooks(Match3Game& game);

} // namespace ZVMatch3
