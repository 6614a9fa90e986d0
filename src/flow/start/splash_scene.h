#pragma once

#include "engine/template.h"

namespace game {

// The first scene: the home in the evening, while everything gets ready.
void SplashSceneRecipe(engine::Builder& build);

} // namespace game
