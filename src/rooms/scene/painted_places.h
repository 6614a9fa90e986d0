#pragma once

#include "rooms/model/graphics_scene_config.h"

namespace ZVMatch3 {

class DecoratingScene3DSetup;

// Adds to a room's picture what its author needn't write: where the sprites lie, from the painting that they
// were cut out of, and where things are hit, outlined and bought, from the model. What is written stays.
void CompletePicture(GraphicsSceneConfig& picture, const DecoratingScene3DSetup& model);

} // namespace ZVMatch3
