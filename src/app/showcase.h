#pragma once

#include "engine/template.h"

// One of each thing that the engine can draw, side by side.
void ShowcaseRecipe(engine::Builder& build);
