#pragma once

#include "engine/draw/sprite.h"
#include "match3/board/goals/goals_definition.h"

namespace ZVMatch3 {

// How a goal is shown beside the board: as the player's pack has it, or else as a plain piece of its colour.
// None for a kind without a picture.
const engine::Sprite* GoalPicture(const GoalConfig& goal);

} // namespace ZVMatch3
