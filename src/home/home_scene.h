#pragma once

#include "engine/template.h"

namespace Decor {

// The scene "BrightnestScene": the room in which the player is, and all that one does there.
void HomeSceneRecipe(engine::Builder& build);

// As the app starts: the kinds and pop-ups that only the home has.
void AddHome();

} // namespace Decor
