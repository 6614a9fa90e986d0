#pragma once

#include "engine/ui/builder.h"
#include "match3/view/screen/game_screen.h"

namespace ZVMatch3 {

constexpr float SideWidth = 330; // left and right of the board

// The level screen, for a scene's recipe: the screen stack with the game screen and its dialogs on it, seen
// by that camera. Boards are not part of it.
engine::Ref<GameScreen> BuildGameScreen(const engine::Builder& build, engine::Ref<engine::Camera> camera);

// The picture behind a stage, by its place in the list.
std::string LevelBackground(int stageIndex);

// What the level screen opens. Called once, as the app starts.
void AddLevelPopups();

} // namespace ZVMatch3
