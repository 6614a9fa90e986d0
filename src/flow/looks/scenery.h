#pragma once

#include "core/popups/popup_pieces.h"
#include "match3/board/levels/difficulty.h"

// A wooden stand with the level's own garden above and a papered wall below: where one waits before a level
// and after it.
namespace game {

struct Scenery {
    engine::ui::Made<engine::ui::Image> panel; // 1180 x 780; build on it
    engine::Ref<engine::ui::Image> background; // the garden: give it the sprite of the level's
    engine::Ref<engine::SceneObject> dusk;
    std::vector<engine::Ref<engine::SceneObject>> of[3]; // what only this ZVMatch3::Difficulty shows
};
Scenery AddScenery(const engine::ui::Builder& build);

// Shows what belongs to a difficulty, and hides the others'.
void ShowDifficulty(const Scenery& scenery, ZVMatch3::Difficulty difficulty);

} // namespace game
