#pragma once

#include "engine/template.h"

// The rooms that are paid with stars, with buttons for those who furnish them.
void RoomToolsRecipe(engine::Builder& build);
