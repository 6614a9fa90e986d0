/*
 * Builds the band as a strip of quads, walking the slots in belt order with the direction in which
 * each cell is entered and left. AcrossAt gives the lines across a cell, and each line after the
 * first is joined to the one before it by two triangles. Cells share no vertices, so the texture
 * can start again at 0 in each. Positions are reckoned in cells and scaled when they are written.
 */
#include "match3/view/ground/belt_mesh.h"

#include <algorithm>
#include <cmath>

namespace ZVMatch3 {

using engine::Vec2;

namespace {

// A line across the band, from its left edge to its right one.
struct Across {
    Vec2 left, right;
};

//     straight on        to the left: around the corner at the left
//
//     +---^---+          <---+---+
//     |   |   |          |  /    |
//     +---^---+          +---^---+
Across AcrossAt(Vec2 centre, Vec2 in, Vec2 out, float way) {
    const Vec2 toRight(in.y, -in.x);
    if (in == out) {
        const Vec2 middle = centre + in * (way - 0.5f);
        return {middle - toRight * 0.5f, middle + toRight * 0.5f};
    }
    // The corner of the cell that the band turns around: going in upwards and out to the left, it
    // is the lower left one.
    const Vec2 pivot = centre + (out - in) * 0.5f;
    const float angle = way * engine::Pi / 2;
    // The outer edge keeps to the cell's corner.
    const float c = std::cos(angle), s = std::sin(angle);
    // Dividing by the larger of the two keeps the point on the cell's outline instead of an arc.
    // In that same turn it goes from the lower right corner (way 0) over the upper right (0.5) to
    // the upper left (1).
    const Vec2 far = pivot + (in * s - out * c) / std::max(c, s);
    return out == toRight ? Across{far, pivot} : Across{pivot, far};
}

} // namespace

void MakeBeltMesh(engine::Mesh& mesh, const LevelDefinition::ConveyorBelt& belt,
                  const std::function<engine::Vec3(IntVector2)>& centreOf, float cellSize) {
    mesh.Clear();
    const auto vector = [](IntVector2 v) { return Vec2(v.x, v.y); };
    // The first cell of a loop is entered from the last segment and may be a corner; an open belt
    // is entered straight.
    Vec2 in = vector((belt.isLoop ? belt.LastSegment() : belt.FirstSegment()).Direction());
    for (const auto& segment : belt.segmentList) {
        const Vec2 out = vector(segment.Direction());
        for (const SlotDefinition* slot : segment.slotList) {
            const Vec2 centre = Vec2(centreOf(slot->position)) / cellSize;
            // Just the first cell of a segment can be a corner, because `in` equals `out` after
            // it.
            const int steps = in == out ? 1 : 8;
            for (int i = 0; i <= steps; i++) {
                const float way = float(i) / float(steps);
                const Across line = AcrossAt(centre, in, out, way);
                const auto next = uint32_t(mesh.vertices.size());
                mesh.vertices.emplace_back(line.left * cellSize, 0);
                mesh.vertices.emplace_back(line.right * cellSize, 0);
                mesh.uv.emplace_back(0, way);
                mesh.uv.emplace_back(1, way);
                // A cell's first line has none before it to join; at the very first, next - 2
                // would wrap around.
                if (i == 0) continue;
                for (uint32_t corner : {next - 2, next, next - 1, next - 1, next, next + 1})
                    mesh.triangles[0].push_back(corner);
            }
            in = out;
        }
    }
}

} // namespace ZVMatch3
