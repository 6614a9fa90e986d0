#pragma once

#include "engine/template.h"

// The rooms of the home for those who furnish them: each thing in any of its looks. A changed room.json is
// read again at once.
void HomeToolsRecipe(engine::Builder& build);
