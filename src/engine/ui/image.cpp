/*
 * Turns pictures into quads, nine-slices or fans for the draw list. Image::Draw() settles the
 * colour and the kind, then hands over to DrawNineSlice(), DrawQuad() or DrawTurned(). The latter
 * two look up the sprite's region at the scale at which it is shown and draw nothing while it has
 * no texture. RawImage skips that search and pours its texture directly.
 */
#include "engine/ui/image.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/draw/nine_slice.h"

namespace engine::ui {
namespace {

// A rectangle of a texture, in a plane of the world.
void Pour(DrawList& list, const Look& look, const engine::Rect& r, const Region& where,
          const engine::Rect& part, Color32 color, const Mat4& toWorld) {
    const Vec3 corner(toWorld * Vec4(r.Min(), 0, 1));
    // The matrix columns are the world's length and direction of one unit, so a single transformed
    // corner and two edges give all four corners, turned or not.
    const Vec3 right = Vec3(toWorld[0]) * r.width, up = Vec3(toWorld[1]) * r.height;
    const Vec2 low = part.Min(), high = part.Max();
    Vertex* v = list.Quads(look, 1);
    v[0] = {corner, color, where(low)};
    v[1] = {corner + up, color, where(low.x, high.y)};
    v[2] = {corner + up + right, color, where(high)};
    v[3] = {corner + right, color, where(high.x, low.y)};
}

Region Find(DrawList& list, const Sprite* sprite, const engine::Rect& shown, const Look& look,
            const Mat4& toWorld) {
    // An empty region also means that a picture isn't there yet; callers tell the two apart by
    // looking at the sprite.
    if (!sprite) return {};
    const float across = glm::length(Vec3(toWorld[0])) * shown.width / sprite->size.x;
    const float upwards = glm::length(Vec3(toWorld[1])) * shown.height / sprite->size.y;
    // The larger ratio decides, so that neither direction gets too few pixels. A 100 x 50 sprite
    // shown as 200 x 200 at world scale 0.01 has 0.02 across and 0.04 upwards, and is sought at
    // 0.04. Draw() has turned away sprites without extent, by which this would divide.
    return list.Find(*sprite, std::max(across, upwards), look.material);
}

} // namespace

void Image::SetNativeSize() {
    if (sprite) Rect().SetSize(sprite->size);
}

// Without a picture it asks for the size that was set; the offered width never matters.
Vec2 Image::WantedSize(float) const { return sprite ? sprite->size : Rect().SizeDelta(); }

engine::Rect Image::Shown() const {
    engine::Rect box = Rect().Box();
    if (!keepsAspect || !sprite || sprite->size.x <= 0 || sprite->size.y <= 0) return box;
    // The tighter side decides: 200 x 100 in a box of 300 x 300 grows by 1.5 to 300 x 150, with 75
    // left free above and below.
    const Vec2 size = sprite->size * std::min(box.width / sprite->size.x, box.height / sprite->size.y);
    return {box.Center().x - size.x / 2, box.Center().y - size.y / 2, size.x, size.y};
}

void Image::Draw(DrawList& list, Look look, Color over) {
    const Color shown = color * over;
    if (shown.a <= 0 || (sprite && (sprite->size.x <= 0 || sprite->size.y <= 0))) return;
    Kind how = kind;
    if (how == Kind::Auto) how = sprite && sprite->border != Border() ? Kind::Sliced : Kind::Stretched;
    // Without a sprite there is nothing to slice, so these kinds end as a plain quad below.
    if (sprite && (how == Kind::Sliced || how == Kind::Tiled)) {
        DrawNineSlice(list, {*sprite, Rect().Box(), borderScale, how == Kind::Tiled, drawsCenter}, shown,
                      object->LocalToWorld(), look);
        return;
    }
    const bool isTurned = fillFrom == FillFrom::Clockwise || fillFrom == FillFrom::CounterClockwise;
    // A full turn is the whole rectangle, which DrawQuad() draws with two triangles.
    if (how == Kind::Filled && isTurned && fillAmount < 1)
        DrawTurned(list, look, shown);
    else
        DrawQuad(list, look, shown);
}

void Image::DrawQuad(DrawList& list, const Look& look, Color32 shown) const {
    const Mat4& toWorld = object->LocalToWorld();
    const engine::Rect whole = Shown();
    const Region where = Find(list, sprite, whole, look, toWorld);
    if (sprite && !where.texture) return; // not there yet
    engine::Rect part{0, 0, 1, 1};        // what is seen of the whole
    if (kind == Kind::Filled) {
        const float share = Clamp01(fillAmount);
        if (share <= 0) return;
        const bool isLevel = fillFrom == FillFrom::Left || fillFrom == FillFrom::Right;
        (isLevel ? part.width : part.height) = share;
        // The part cuts rectangle and texture alike, so the picture is uncovered and not squeezed.
        // A quarter from the right is x 0.75 and width 0.25; of a box from -100 to 100 that leaves
        // 50 to 100.
        if (fillFrom == FillFrom::Right) part.x = 1 - share;
        if (fillFrom == FillFrom::Top) part.y = 1 - share;
    }
    Look textured = look;
    textured.texture = where.texture;
    const engine::Rect r{whole.x + part.x * whole.width, whole.y + part.y * whole.height,
                         part.width * whole.width, part.height * whole.height};
    Pour(list, textured, r, where, part, shown, toWorld);
}

// A fan from the middle: from the top to the end of the filled angle, by way of the corners between.
void Image::DrawTurned(DrawList& list, const Look& look, Color32 shown) const {
    const float share = Clamp01(fillAmount);
    if (share <= 0) return;
    std::vector<Vec2> rim; // shares of the box, clockwise
    // The top, the four corners and the top again, as shares of a turn. With a share of 0.3 the
    // rim is the top, the upper right corner and a last point at 0.3, where the loop ends.
    for (float turn : {0.0f, 0.125f, 0.375f, 0.625f, 0.875f, 1.0f}) {
        const float angle = std::min(turn, share) * 2 * Pi;
        const Vec2 way(std::sin(angle), std::cos(angle));
        // Dividing by the longer component moves the point from the circle out to the edge of the
        // box: 0.3 of a turn ends at about (1, 0.34).
        rim.push_back(Vec2(0.5f) + way * (0.5f / std::max(std::abs(way.x), std::abs(way.y))));
        if (turn >= share) break;
    }
    const Mat4& toWorld = object->LocalToWorld();
    const engine::Rect whole = Shown();
    Region where = Find(list, sprite, whole, look, toWorld);
    if (sprite && !where.texture) return; // not there yet
    Look textured = look;
    textured.texture = where.texture;
    const auto corner = [&](Vec2 at) -> Vertex {
        // Mirrors the place and the texture coordinate together, so the fan turns the other way
        // while the picture stays as it is.
        if (fillFrom == FillFrom::CounterClockwise) at.x = 1 - at.x;
        return {Vec3(toWorld * Vec4(whole.Min() + at * whole.Size(), 0, 1)), shown, where(at)};
    };
    const auto count = int(rim.size());
    // One vertex more for the middle, and a triangle between each two neighbours on the rim: 3
    // points need 4 vertices and 6 indices.
    const auto room = list.Triangles(textured, count + 1, (count - 1) * 3);
    room.vertices[0] = corner(Vec2(0.5f));
    for (int i = 0; i < count; i++) room.vertices[i + 1] = corner(rim[i]);
    for (int i = 0; i + 1 < count; i++) {
        room.indices[i * 3] = room.first;
        room.indices[i * 3 + 1] = room.first + i + 1;
        room.indices[i * 3 + 2] = room.first + i + 2;
    }
}

void RawImage::Draw(DrawList& list, Look look, Color over) {
    const Color shown = color * over;
    if (shown.a <= 0) return;
    look.texture = texture.get();
    Pour(list, look, Rect().Box(), {}, part, shown, object->LocalToWorld());
}

} // namespace engine::ui
