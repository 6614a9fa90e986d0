#pragma once

#include "engine/template.h"

// A scene to look at the dialogs of the screen stack, one after the other, with nothing around them.
void DialogGalleryRecipe(engine::Builder& build);
