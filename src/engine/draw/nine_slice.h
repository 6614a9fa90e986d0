#pragma once

#include "engine/draw/draw_list.h"

namespace engine {

// Pours a sprite into a rectangle of `toWorld`'s space. Its border keeps its size of `unitsPerPixel`, and is
// squeezed only where the rectangle has no room for it. `tiled` repeats the parts between in place of
// stretching them.
struct NineSlice {
    const Sprite& sprite;
    Rect rect;
    float unitsPerPixel;
    bool tiled = false;
    bool hasCenter = true;
};
void DrawNineSlice(DrawList& list, const NineSlice& slice, Color color, const Mat4& toWorld, Look look = {});

} // namespace engine
