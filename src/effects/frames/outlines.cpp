/*
 * Lays a sprite's border as a band around a quadrilateral, in three variants that share the
 * helpers for pieces, sides and corners. Each variant clears the mesh, stops if CanBeOutlined
 * fails, and then adds its parts and a middle. CreateMesh2 and PopulateMesh4 add the corners first
 * and let the sides find their ends through the numbers of those vertices, so the order of the
 * corner calls is part of the layout. Sides are divided by TilesOn, and each tile becomes one quad
 * through AddPiece.
 */
#include <array>
#include <glm/geometric.hpp>

#include "effects/frames/distorted_image.h"
#include "effects/frames/distorted_image_renderer.h"

namespace game {

using engine::Vec2;
using engine::Vec3;
using engine::Vec4;
using engine::ui::MeshBuilder;

namespace {

using Uvs = std::array<Vec2, 4>;

// The lines at which a sprite is cut into nine, as shares of its size.
struct Cuts {
    float left, bottom, right, top;

    explicit Cuts(const engine::Sprite& sprite)
        : left(sprite.border.left / sprite.size.x), bottom(sprite.border.bottom / sprite.size.y),
          right(1 - sprite.border.right / sprite.size.x), top(1 - sprite.border.top / sprite.size.y) {}

    // What is repeated along the sides.
    Uvs LeftSide() const { return {{{left, bottom}, {left, top}, {0, top}, {0, bottom}}}; }
    // The left and right sides run upwards, the bottom and top ones from left to right, and the
    // first two UVs lie on the right of that way. So this one and RightSide begin with the
    // sprite's rim, the others with the inner cut; laid in the opposite direction, a side would
    // have its rim inside.
    Uvs BottomSide() const { return {{{left, 0}, {right, 0}, {right, bottom}, {left, bottom}}}; }
    Uvs RightSide() const { return {{{1, bottom}, {1, top}, {right, top}, {right, bottom}}}; }
    Uvs TopSide() const { return {{{left, top}, {right, top}, {right, 1}, {left, 1}}}; }
};

engine::UiVertex Corner(Vec3 position, Vec2 uv, engine::Color32 color) {
    return {.position = position, .normal = {0, 0, -1}, .color = color, .uv0 = Vec4(uv, 0, 0)};
}

// To the right of a direction.
Vec3 Across(Vec3 direction) { return {direction.y, -direction.x, 0}; }

// A piece of band: `uvs` of its right side's begin and end, then of its left side's end and begin.
void AddPiece(MeshBuilder& mesh, const std::array<Vec3, 4>& corners, const Uvs& uvs, float shownShare,
              engine::Color32 color) {
    const uint32_t first = mesh.Count();
    mesh.AddVertex(Corner(corners[0], uvs[0], color));
    // With a share of 0.5 both long edges stop halfway between their UVs, so the picture is cut
    // and not squeezed.
    mesh.AddVertex(Corner(corners[1], engine::LerpUnclamped(uvs[0], uvs[1], shownShare), color));
    mesh.AddVertex(Corner(corners[2], engine::LerpUnclamped(uvs[3], uvs[2], shownShare), color));
    mesh.AddVertex(Corner(corners[3], uvs[3], color));
    mesh.AddTriangle(first + 3, first + 1, first);
    mesh.AddTriangle(first + 2, first + 1, first + 3);
}

struct Band {
    float width;
    engine::Color32 color;
    float overrun = 0; // how far it goes on past its end
};

// From start to end, in tiles of which the last is cut.
void AddSide(MeshBuilder& mesh, const Band& band, Vec3 start, Vec3 end, const Uvs& uvs, float tile) {
    const float length = glm::distance(start, end);
    const int tiles = TilesOn(length, tile);
    // No length, or a tile of no size, ends here, before the division by the length.
    if (tiles < 1) return;
    const Vec3 along = (end - start) / length, half = Across(along) * (band.width / 2);
    for (int i = 0; i < tiles; i++) {
        const float from = float(i) * tile;
        const bool isLast = i == tiles - 1;
        const Vec3 a = start + along * from;
        // A side of 250 with tiles of 100 has pieces from 0, 100 and 200, and the last shows half
        // a tile. An overrun lengthens that piece without showing more, so the picture is
        // stretched over it.
        const Vec3 b = isLast ? end + along * band.overrun : a + along * tile;
        AddPiece(mesh, {a + half, b + half, b - half, a - half}, uvs, isLast ? (length - from) / tile : 1,
                 band.color);
    }
}

// From its inner to its outer corner, which is farther away where the frame's corner is sharp.
void AddCorner(MeshBuilder& mesh, const Band& band, Vec3 at, Vec3 before, Vec3 after, const Uvs& uvs) {
    // Both directions point out of the frame along its edges, and the length of their cross
    // product is the sine of the corner's angle. With a width of 10 the reach is 5 at a right
    // angle and 10 at 30 degrees. CanBeOutlined has to come first, as it rules out a sine of zero.
    const Vec3 one = glm::normalize(at - before), other = glm::normalize(at - after);
    const float reach = band.width / 2 / glm::length(glm::cross(one, other));
    const Vec3 inner = at - (one + other) * reach;
    const uint32_t first = mesh.Count();
    mesh.AddVertex(Corner(inner, uvs[0], band.color));
    mesh.AddVertex(Corner(inner + Across(one) * band.width, uvs[1], band.color));
    mesh.AddVertex(Corner(inner - Across(other) * band.width, uvs[2], band.color));
    mesh.AddVertex(Corner(at + (one + other) * reach, uvs[3], band.color));
    mesh.AddTriangle(first + 2, first + 1, first);
    mesh.AddTriangle(first + 2, first + 3, first + 1);
}

} // namespace

// ---- mitred corners

//     15-13 ---------- 10-11     Each corner piece reaches from its inner to its outer corner; the sides
//     14-12             8-9      lie between the middles of the lines at which the pieces end.
//       |                |
//      1-0              4-6
//      3-2 ------------ 5-7
void DistortedImage::CreateMesh2(MeshBuilder& mesh) const {
    mesh.Clear();
    if (!CanBeOutlined()) return;
    const Cuts cut(*sprite);
    const Band band{outlineWidth, color};
    // Each call adds four vertices, so the inner corners get the numbers 0, 4, 8 and 12, on which
    // the sides and the middle below rely.
    AddCorner(mesh, band, bl, tl, br, {{{cut.left, cut.bottom}, {0, cut.bottom}, {cut.left, 0}, {0, 0}}});
    AddCorner(mesh, band, br, bl, tr, {{{cut.right, cut.bottom}, {cut.right, 0}, {1, cut.bottom}, {1, 0}}});
    AddCorner(mesh, band, tr, br, tl, {{{cut.right, cut.top}, {1, cut.top}, {cut.right, 1}, {1, 1}}});
    AddCorner(mesh, band, tl, tr, bl, {{{cut.left, cut.top}, {cut.left, 1}, {0, cut.top}, {0, 1}}});

    const auto between = [&](int a, int b) {
        return (mesh.vertices[a].position + mesh.vertices[b].position) * 0.5f;
    };
    const Vec2 tile = sprite->size;
    AddSide(mesh, band, between(0, 2), between(4, 5), cut.BottomSide(), tile.x);
    AddSide(mesh, band, between(4, 6), between(8, 9), cut.RightSide(), tile.y);
    AddSide(mesh, band, between(13, 12), between(10, 8), cut.TopSide(), tile.x);
    AddSide(mesh, band, between(1, 0), between(12, 14), cut.LeftSide(), tile.y);

    for (const auto& triangle : {std::array{4, 0, 12}, std::array{4, 12, 8}}) {
        const uint32_t first = mesh.Count();
        for (int corner : triangle) {
            // A copy, because the original keeps the colour of the band.
            engine::UiVertex copy = mesh.vertices[corner];
            copy.color = innerColor;
            mesh.AddVertex(copy);
        }
        mesh.AddTriangle(first, first + 1, first + 2);
    }
}

// ---- sides alone

// Each begins at its corner and ends half a width beyond the next one, so that they close the band everywhere
// but outside `bl`.
void DistortedImage::PopulateMesh5(MeshBuilder& mesh) const {
    mesh.Clear();
    if (!CanBeOutlined()) return;
    const Cuts cut(*sprite);
    // Half a width takes a side to the outer line of the one it meets at a right angle.
    const Band band{outlineWidth, color, outlineWidth / 2};
    const Vec2 tile = sprite->size;
    AddSide(mesh, band, bl, tl, cut.LeftSide(), tile.y);
    AddSide(mesh, band, tl, tr, cut.TopSide(), tile.x);
    AddSide(mesh, band, br, tr, cut.RightSide(), tile.y);
    AddSide(mesh, band, bl, br, cut.BottomSide(), tile.x);

    // The middle reaches to the frame's corners, on the centre line of the band, so it overlaps
    // the inner half of the sides and comes after them in the triangles.
    const uint32_t first = mesh.Count();
    mesh.AddVertex(Corner(bl, {cut.left, cut.bottom}, innerColor));
    mesh.AddVertex(Corner(tl, {cut.left, cut.top}, innerColor));
    mesh.AddVertex(Corner(tr, {cut.right, cut.top}, innerColor));
    mesh.AddVertex(Corner(br, {cut.right, cut.bottom}, innerColor));
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

// ---- square corners

namespace {

// Corners already in the mesh, between which a side lies, and the directions of its cuts at both ends.
struct TurningSide {
    // The first two lie at the start, in either order, since only their middle and distance are
    // used. The last two close the last tile: the fourth has to lie on the side to which the
    // tangents point, the third opposite.
    std::array<int, 4> corners;
    Uvs uvs;
    Vec3 tangentStart, tangentEnd;
    float tile;
};

void AddTurningSide(MeshBuilder& mesh, const TurningSide& side, engine::Color32 color) {
    const auto corner = [&](int i) { return mesh.vertices[side.corners[i]].position; };
    const Vec3 c0 = corner(0), c1 = corner(1), c2 = corner(2), c3 = corner(3);
    const Vec3 start = (c0 + c1) * 0.5f, end = (c2 + c3) * 0.5f;
    const float length = glm::distance(start, end);
    const int tiles = TilesOn(length, side.tile);
    if (tiles < 1) return;
    const Vec3 along = (end - start) / length;
    // Half of the cut through the band at a distance from its start.
    const auto halfCut = [&](float distance) {
        const float width = engine::Lerp(glm::distance(c0, c1), glm::distance(c2, c3), distance / length);
        return engine::Lerp(side.tangentStart, side.tangentEnd, distance / side.tile) * (width / 2);
    };
    for (int i = 0; i < tiles; i++) {
        const float from = float(i) * side.tile, to = from + side.tile;
        // For the last tile `to` may lie beyond the end, so the next square's own vertices close
        // it without a gap.
        const bool isLast = i == tiles - 1;
        const Vec3 a = start + along * from, b = start + along * to;
        AddPiece(mesh,
                 {a + halfCut(from), isLast ? c3 : b + halfCut(to), isLast ? c2 : b - halfCut(to),
                  a - halfCut(from)},
                 side.uvs, isLast ? (length - from) / side.tile : 1, color);
    }
}

} // namespace

//     15-14 -- 11-10
//     12-13 --  8-9
//      |         |
//      3-2 ---- 7-6
//      0-1 ---- 4-5
void DistortedImage::PopulateMesh4(MeshBuilder& mesh) const {
    mesh.Clear();
    if (!CanBeOutlined()) return;
    const Cuts cut(*sprite);
    const Vec3 bottom = glm::normalize(br - bl), top = glm::normalize(tr - tl);
    const Vec3 left = glm::normalize(tl - bl), right = glm::normalize(tr - br);
    // Spanned by the directions of the two edges, so it is skewed with the frame. uvMin belongs to
    // the corner that lies against both directions, which is the outer one at `bl` but the inner
    // one at `tr`.
    const auto addSquare = [&](Vec3 at, Vec3 horizontal, Vec3 vertical, Vec2 uvMin, Vec2 uvMax) {
        const Vec3 h = horizontal * (outlineWidth / 2), v = vertical * (outlineWidth / 2);
        const uint32_t first = mesh.Count();
        mesh.AddVertex(Corner(at - v - h, uvMin, color));
        mesh.AddVertex(Corner(at - v + h, {uvMax.x, uvMin.y}, color));
        mesh.AddVertex(Corner(at + v + h, uvMax, color));
        mesh.AddVertex(Corner(at + v - h, {uvMin.x, uvMax.y}, color));
        mesh.AddTriangle(first + 1, first, first + 2);
        mesh.AddTriangle(first, first + 3, first + 2);
    };
    addSquare(bl, bottom, left, {0, 0}, {cut.left, cut.bottom});
    addSquare(br, bottom, right, {cut.right, 0}, {1, cut.bottom});
    addSquare(tr, top, right, {cut.right, cut.top}, {1, 1});
    addSquare(tl, top, left, {0, cut.top}, {cut.left, 1});

    const Vec2 tile = sprite->size;
    // The tangents of the top side point up, out of the frame, so its pieces begin with the outer
    // edge; the order of TopSide would put the sprite's rim inside.
    const Uvs outerEdgeFirst{{{cut.left, 1}, {cut.right, 1}, {cut.right, cut.top}, {cut.left, cut.top}}};
    const TurningSide sides[] = {
        {{2, 3, 12, 13}, cut.LeftSide(), bottom, top, tile.y},
        {{1, 2, 7, 4}, cut.BottomSide(), -left, -right, tile.x},
        {{7, 6, 8, 9}, cut.RightSide(), bottom, top, tile.y},
        {{13, 14, 8, 11}, outerEdgeFirst, left, right, tile.x},
    };
    for (const TurningSide& side : sides) AddTurningSide(mesh, side, color);
    // The middle uses the squares' inner corners themselves, and with them their colour.
    mesh.AddTriangle(2, 8, 7);
    mesh.AddTriangle(2, 13, 8);
}

} // namespace game
