/*
 * Draws a sprite as one quad that ends at the edge, if there is one; without an edge the base
 * class draws it.
 */
#include "match3/view/pieces/piece_sprite.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;

void PieceSprite::Draw(engine::DrawList& list) {
    if (!edge) return SpriteRenderer::Draw(list);
    if (!sprite || color.a <= 0) return;
    const engine::Mat4& toWorld = object->LocalToWorld();
    const engine::Rect rect = LocalRect();
    // The full sides in the world, with scale and turn, as Cut needs them to turn a distance into
    // a share of the picture.
    const Vec3 right = Vec3(toWorld[0]) * rect.width, up = Vec3(toWorld[1]) * rect.height;
    const Vec3 lowerLeft(toWorld * engine::Vec4(rect.x, rect.y, 0, 1));
    const float scale = glm::length(Vec3(toWorld[1])) / sprite->pixelsPerUnit;
    const engine::Region where = list.Find(*sprite, scale, material.get());
    engine::Vertex* v =
        list.Quads({.texture = where.texture, .material = material.get(), .masking = masking}, 1);
    for (Vec2 uv : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
        Vec3 corner = lowerLeft + right * uv.x + up * uv.y;
        // Corner and uv move together, so the picture is cropped and not squeezed.
        edge->Cut(corner, uv, right, up);
        *v++ = {corner, color, where(uv)};
    }
}

} // namespace ZVMatch3
