#pragma once

#include "engine/app.h"

namespace engine::ui {

// Counts whatever changes which graphics stand in which order, so that canvases collect them anew.
struct TreeChanges {
    long count = 1;
    static TreeChanges& Get() { return App::Get().Own<TreeChanges>(); }
};

} // namespace engine::ui
