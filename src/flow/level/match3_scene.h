#pragma once

#include "flow/level/match3_game_main.h"

namespace ZVMatch3 {

// For scenes that have a level screen on their stack: camera, screen and what makes its boards.
engine::Ref<Match3GameMain> BuildLevelScreen(engine::Builder& build);

// The scene "Match3Game": the level screen, waiting for Match3GameMain::StartGame.
void Match3SceneRecipe(engine::Builder& build);
// The same, and it begins to play.
void PlayLevelsRecipe(engine::Builder& build);
// The level editor, which plays its levels on that screen.
void LevelEditorRecipe(engine::Builder& build);

} // namespace ZVMatch3
