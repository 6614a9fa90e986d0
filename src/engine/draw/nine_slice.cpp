#include "engine/draw/nine_slice.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine {
namespace {

// A stretch of one axis: a part of the rectangle, and the share of the sprite that fills it.
struct Piece {
    float from, to, uvFrom, uvTo;
    bool isMiddle;
};

struct Axis {
    float start, length; // of the rectangle
    float low, high;     // of the border, in pixels
    float pixels;        // the sprite's size
    float half;          // half a pixel of the drawn picture, as a share of it
};

std::vector<Piece> Cut(const Axis& axis, float unitsPerPixel, bool tiled) {
    const auto& [start, length, low, high, pixels, half] = axis;
    const float room = (low + high) * unitsPerPixel;
    const float scale = unitsPerPixel * (room > length && room > 0 ? length / room : 1);
    const float a = start + low * scale, b = start + length - high * scale;
    const float uvA = low / pixels, uvB = 1 - high / pixels;
    std::vector<Piece> pieces;
    if (low > 0) pieces.push_back({start, a, 0, uvA, false});
    float tile = (pixels - low - high) * unitsPerPixel;
    constexpr int most = 200; // on one axis: a tiny picture on a huge wall is stretched a little
    if (tiled && tile > 0) {
        tile = std::max(tile, (b - a) / most);
        for (float at = a; at < b - tile * 1e-3f; at += tile) {
            const float share = std::min(1.0f, (b - at) / tile);
            pieces.push_back({at, at + tile * share, uvA, LerpUnclamped(uvA, uvB, share), true});
        }
    } else if (b > a) {
        // Stretched from the middle of its outermost pixels: further out they blend with the border's.
        const float in = std::min(half, (uvB - uvA) / 2);
        pieces.push_back({a, b, low > 0 ? uvA + in : uvA, high > 0 ? uvB - in : uvB, true});
    }
    if (high > 0) pieces.push_back({b, start + length, uvB, 1, false});
    return pieces;
}

} // namespace

void DrawNineSlice(DrawList& list, const NineSlice& slice, Color color, const Mat4& toWorld, Look look) {
    const auto& [sprite, rect, unitsPerPixel, tiled, hasCenter] = slice;
    if (color.a <= 0 || rect.width <= 0 || rect.height <= 0 || sprite.size.x <= 0 || sprite.size.y <= 0)
        return;
    const Border& border = sprite.border;
    const Vec3 right(toWorld[0]), up(toWorld[1]), origin(toWorld[3]);
    const Region where = list.Find(sprite, unitsPerPixel * glm::length(up), look.material);
    if (!where.texture) return; // not there yet
    const Vec2 half = Vec2(0.5f) / (where.size * Vec2(where.texture->width, where.texture->height));
    const auto columns =
        Cut({rect.x, rect.width, border.left, border.right, sprite.size.x, half.x}, unitsPerPixel, tiled);
    const auto rows =
        Cut({rect.y, rect.height, border.bottom, border.top, sprite.size.y, half.y}, unitsPerPixel, tiled);

    look.texture = where.texture;
    const Color32 c = color;
    for (const Piece& row : rows) {
        for (const Piece& column : columns) {
            if (!hasCenter && row.isMiddle && column.isMiddle) continue;
            Vertex* v = list.Quads(look, 1);
            v[0] = {origin + right * column.from + up * row.from, c, where(column.uvFrom, row.uvFrom)};
            v[1] = {origin + right * column.from + up * row.to, c, where(column.uvFrom, row.uvTo)};
            v[2] = {origin + right * column.to + up * row.to, c, where(column.uvTo, row.uvTo)};
            v[3] = {origin + right * column.to + up * row.from, c, where(column.uvTo, row.uvFrom)};
        }
    }
}

} // namespace engine
