/*
 * Appends a flat grid to a mesh, with texture coordinates from 0 to 1 across it, so that moving
 * its vertices bends the picture on it.
 */
#include "effects/letters/text_sheet.h"

namespace game {

using engine::Vec2;

void AddSheet(engine::Mesh& mesh, int width, int height, Vec2 corner) {
    for (int r = 0; r <= height; r++)
        for (int c = 0; c <= width; c++) {
            mesh.vertices.emplace_back(corner + Vec2(c, r), 0);
            mesh.uv.push_back(Vec2(c, r) / Vec2(width, height));
        }
    // Two triangles for each cell; a is its lower left corner.
    const auto inRow = uint32_t(width + 1);
    auto& triangles = mesh.triangles.at(0);
    for (int c = 0; c < width; c++)
        for (int r = 0; r < height; r++) {
            // At width 2, cell (1, 1) has a = 1 + 1 * 3 = 4, and its triangles are 4, 7, 8 and 4,
            // 8, 5.
            const uint32_t a = uint32_t(c) + uint32_t(r) * inRow;
            triangles.insert(triangles.end(), {a, a + inRow, a + inRow + 1, a, a + inRow + 1, a + 1});
        }
}

} // namespace game
