#pragma once

#include "engine/ui/builder.h"
#include "match3/view/screen/game_screen.h"

namespace ZVMatch3 {

// The level screen, for a scene's recipe: the screen stack with the game screen and its dialogs on it, seen
// by that camera. Boards are not part of it.
engine::Ref<GameScreen> BuildGameScreen(const engine::Builder& build, engine::Ref<engine::Camera> camera);

// What the level screen opens. Called once, as the app starts.
void AddLevelPopups();

} // namespace ZVMatch3
