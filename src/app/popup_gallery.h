#pragma once

#include "engine/template.h"

// How each pop-up looks, by name, filled with samples: press a name to see it, and its cross to come back.
void PopupGalleryRecipe(engine::Builder& build);
