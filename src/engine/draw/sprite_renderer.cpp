/*
 * Puts sprites into the draw list, as a single quad or as a nine-slice, and masks as a quad for
 * the stencil. LocalRect() gives the area for the bounds and for slicing, while whole sprites are
 * placed by DrawWhole() with the same arithmetic, so a change to one needs the other. `found`
 * stays with the renderer and is handed to the list's search at each draw.
 */
#include "engine/draw/sprite_renderer.h"

#include <glm/geometric.hpp>

#include "engine/draw/nine_slice.h"

namespace engine {
namespace {

// The sprite as it is, with its pivot at the object.
void DrawWhole(DrawList& list, const Sprite& sprite, Color color, const Mat4& toWorld,
               const Material* material, Masking masking, DrawList::Found& found, bool flipX = false,
               bool flipY = false) {
    const Vec3 right(toWorld[0]), up(toWorld[1]), origin(toWorld[3]);
    // The second argument is the size of one sprite pixel in the world: at scale 2 and 100 pixels
    // per unit, 0.02.
    const Region& where = list.Find(sprite, glm::length(up) / sprite.pixelsPerUnit, material, found);
    if (!where.texture) return;
    const Rect r = sprite.Bounds();
    float left = r.x, width = r.width, bottom = r.y, height = r.height;
    // Mirrors around the pivot. A sprite from -0.25 to 0.75 starts at 0.25 and runs by -1 to
    // -0.75, so the picture is turned over too.
    if (flipX) {
        left = -left;
        width = -width;
    }
    if (flipY) {
        bottom = -bottom;
        height = -height;
    }
    list.Quad({.texture = where.texture, .material = material, .masking = masking}, where,
              origin + right * left + up * bottom, right * width, up * height, color);
}

} // namespace

Rect SpriteRenderer::LocalRect() const {
    if (!sprite) return {};
    if (mode == Mode::Whole) {
        const Rect r = sprite->Bounds();
        // The same mirrored area, but with its width kept positive: from -0.25 and 1 comes -0.75
        // and 1.
        return {flipX ? -r.x - r.width : r.x, flipY ? -r.y - r.height : r.y, r.width, r.height};
    }
    return {-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y};
}

void SpriteRenderer::Draw(DrawList& list) {
    if (!sprite || color.a <= 0) return;
    const Mat4& toWorld = object->LocalToWorld();
    if (mode == Mode::Whole) {
        DrawWhole(list, *sprite, color, toWorld, material.get(), masking, found, flipX, flipY);
        return;
    }
    // Here the axes are turned instead of the rectangle, which mirrors the finished nine-slice
    // around the object.
    Mat4 flipped = toWorld;
    if (flipX) flipped[0] = -flipped[0];
    if (flipY) flipped[1] = -flipped[1];
    DrawNineSlice(list, {*sprite, LocalRect(), 1 / sprite->pixelsPerUnit, mode == Mode::Tiled}, color,
                  flipped, {.material = material.get(), .masking = masking});
}

Bounds SpriteRenderer::WorldBounds() const { return Bounds::Of(LocalRect(), object->LocalToWorld()); }

void SpriteRenderer::CopyTo(SceneObject& other) const {
    const Ref<SpriteRenderer> copy = other.Add<SpriteRenderer>();
    CopySettings(*copy);
    copy->sprite = sprite;
    copy->color = color;
    copy->flipX = flipX;
    copy->flipY = flipY;
    copy->mode = mode;
    copy->size = size;
}

void SpriteMask::Draw(DrawList& list) {
    if (!sprite) return;
    // Made at the first draw unless one was assigned, and kept for the later ones.
    if (!material) material = std::make_shared<Material>("StencilOnly");
    DrawWhole(list, *sprite, White, object->LocalToWorld(), material.get(), Masking::Shape, found);
}

Bounds SpriteMask::WorldBounds() const {
    return Bounds::Of(sprite ? sprite->Bounds() : Rect(), object->LocalToWorld());
}

void SpriteMask::CopyTo(SceneObject& other) const {
    const Ref<SpriteMask> copy = other.Add<SpriteMask>();
    CopySettings(*copy);
    copy->sprite = sprite;
}

} // namespace engine
