#pragma once

#include "engine/scenes.h"

// All scenes of the game, the one that it starts with first.
void RegisterScenes(engine::Scenes& scenes);
