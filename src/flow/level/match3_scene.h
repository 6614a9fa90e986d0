#pragma once

#include "engine/template.h"

namespace ZVMatch3 {

// The scene "Match3Game": the level screen, waiting for Match3GameMain::StartGame.
void Match3SceneRecipe(engine::Builder& build);
// The same, and it begins to play.
void PlayLevelsRecipe(engine::Builder& build);
// The level editor, which plays its levels on that screen.
void LevelEditorRecipe(engine::Builder& build);

} // namespace ZVMatch3
