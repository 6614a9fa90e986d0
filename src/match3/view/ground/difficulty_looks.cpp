/*
 * Keeps a table of materials by difficulty and puts the matching ones on the board's border when
 * Apply is called.
 */
#include "match3/view/ground/difficulty_looks.h"

#include "match3/board/game/match3_game.h"
#include "match3/view/ground/surface_recipe.h"

namespace ZVMatch3 {

void DifficultyLooks::Apply(Difficulty difficulty) {
    // A difficulty without an entry changes nothing, so a material set earlier stays.
    for (const MaterialChange& change : changes)
        if (change.difficulty == difficulty && change.renderer) change.renderer->material = change.material;
}

void AddDifficultyLooks(Match3Game& game) {
    const auto looks = game.boardContainer->Add<DifficultyLooks>();
    game.difficultyChanger = looks;
    // Needs the borderRenderer that AddBoardSurface sets. If it is no MeshRenderer, the cast gives
    // null and Apply passes over both entries.
    const engine::Ref<engine::MeshRenderer> border =
        dynamic_cast<engine::MeshRenderer*>(game.borderRenderer.Get());
    looks->changes = {{Difficulty::Hard, PictureMaterial("board/border_hard"), border},
                      {Difficulty::Nightmare, PictureMaterial("board/border_nightmare"), border}};
}

} // namespace ZVMatch3
