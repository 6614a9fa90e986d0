/*
 * Builds a nine-slice with bent outer edges. BuildMesh works out the outer and inner point of each
 * corner, their UVs and the shares at which the sides begin, hands them to AddCorner and AddSide,
 * and closes the middle with one flat quad. Both helpers take their outer points from OnEdge, with
 * the same curve parameter where a corner ends and its side begins, so the pieces meet there as
 * long as the corner's scale is back at 1.
 */
#include "effects/frames/bubble_image.h"

#include <array>

#include "core/basics/zv_math.h"

namespace game {

using engine::Vec2;
using engine::Vec3;
using engine::Vec4;
using engine::ui::MeshBuilder;

namespace {

struct VertexProperties {
    Vec2 vertexInner, vertexOuter; // the corner without the sprite's borders, and with them
    Vec2 uvInner, uvOuter;
    float prevT, nextT; // how far the inner point stands in along the edge that arrives, and that leaves
    const BubbleImage::VertexSettings& settings;
};

using Corners = std::array<VertexProperties, 4>;

// Every second edge runs along x.
int AxisOf(size_t edge) { return edge % 2 == 0 ? 0 : 1; }

// The curve ends in the two outer corners whatever the settings are. The control point of `to` is
// measured back towards `from`, so its right side is the opposite one.
Vec2 OnEdge(const Corners& corners, size_t edge, float t) {
    const VertexProperties &from = corners[edge], &to = corners[(edge + 1) % 4];
    const auto control = BubbleImage::VertexSettings::ToLocalControlPoint;
    return ZVMath::CubicBezier(
        from.vertexOuter, control(from.vertexOuter, to.vertexOuter, from.settings.controlPoint2),
        control(to.vertexOuter, from.vertexOuter, to.settings.controlPoint1), to.vertexOuter, t);
}

engine::UiVertex Vertex(Vec2 position, Vec2 uv, engine::Color32 color) {
    return {.position = Vec3(position, 0), .color = color, .uv0 = Vec4(uv, 0, 0)};
}

// Fans from the inner point: from the corner along both of its edges, to where their sides begin.
void AddCorner(MeshBuilder& mesh, const Corners& corners, size_t at, int steps, engine::Color32 color) {
    const VertexProperties& corner = corners[at];
    const uint32_t center = mesh.Count();
    mesh.AddVertex(Vertex(corner.vertexInner, corner.uvInner, color));
    for (bool isLeaving : {true, false}) {
        const size_t edge = isLeaving ? at : (at + 3) % 4;
        for (int i = 0; i <= steps; i++) {
            const float share = float(i) / float(steps);
            // Share 0 is the corner, share 1 the begin of the side. The arriving edge is walked
            // backwards: with a prevT of 0.1, from 1 to 0.9.
            const Vec2 place =
                OnEdge(corners, edge, isLeaving ? corner.nextT * share : 1 - corner.prevT * share);
            // Below 1 this draws the corner in, above 1 it pushes it out. With a maxScale other
            // than 1 the curve has to reach 1 at share 1, or the fan ends beside the side's first
            // point.
            const float scale =
                engine::Lerp(corner.settings.maxScale, 1.0f, corner.settings.scaleCurve.Eval(share));
            // Only the coordinate along the edge moves; the other stays on the sprite's rim.
            Vec2 uv = corner.uvOuter;
            uv[AxisOf(edge)] = engine::Lerp(corner.uvOuter, corner.uvInner, share)[AxisOf(edge)];
            mesh.AddVertex(Vertex(engine::LerpUnclamped(corner.vertexInner, place, scale), uv, color));
            if (i > 0) mesh.AddTriangle(center, mesh.Count() - 2, mesh.Count() - 1);
        }
    }
}

void AddSide(MeshBuilder& mesh, const Corners& corners, size_t edge, int steps, engine::Color32 color) {
    const VertexProperties &from = corners[edge], &to = corners[(edge + 1) % 4];
    const auto inner = [&](float share) {
        return Vertex(engine::Lerp(from.vertexInner, to.vertexInner, share),
                      engine::Lerp(from.uvInner, to.uvInner, share), color);
    };
    const auto outer = [&](float share) {
        Vec2 uv = from.uvOuter;
        uv[AxisOf(edge)] = engine::Lerp(from.uvInner, to.uvInner, share)[AxisOf(edge)];
        return Vertex(OnEdge(corners, edge, engine::Lerp(from.nextT, 1 - to.prevT, share)), uv, color);
    };
    for (int i = 0; i < steps; i++) {
        const float begin = float(i) / float(steps);
        const float end = float(i + 1) / float(steps);
        mesh.AddQuad({inner(begin), outer(begin), outer(end), inner(end)});
    }
}

} // namespace

Vec2 BubbleImage::VertexSettings::ToLocalControlPoint(Vec2 fromVertex, Vec2 toVertex, Vec2 controlPoint) {
    const Vec2 way = toVertex - fromVertex;
    return fromVertex + way * controlPoint.y + Vec2(way.y, -way.x) * controlPoint.x;
}

void BubbleImage::RoundSides() {
    for (VertexSettings* corner : {&bottomLeft, &bottomRight, &topRight, &topLeft}) {
        // Seen from opposite ends, the two signs mean the same side: on an edge 300 long both
        // control points lie 6 outside, and the middle of the curve 4.5. With 1/3 at both ends, t
        // is also the share of the way along the edge.
        corner->controlPoint1 = {-0.02f, 1 / 3.0f};
        corner->controlPoint2 = {0.02f, 1 / 3.0f};
    }
}

void BubbleImage::BuildMesh(MeshBuilder& mesh) {
    mesh.Clear();
    if (!sprite) return;
    const engine::Border border = sprite->border;
    const engine::Rect box = Rect().Box();
    const Vec2 low = box.Min(), high = box.Max();
    const Vec2 lowInner = low + Vec2(border.left, border.bottom);
    const Vec2 highInner = high - Vec2(border.right, border.top);
    const Vec2 lowUv = Vec2(border.left, border.bottom) / sprite->size;
    const Vec2 highUv = Vec2(1) - Vec2(border.right, border.top) / sprite->size;

    // Shares of the edge, measured from the nearer corner: a left border of 20 in a box 200 wide
    // gives 0.1.
    const float left = engine::InverseLerp(low.x, high.x, lowInner.x);
    const float right = engine::InverseLerp(high.x, low.x, highInner.x);
    const float bottom = engine::InverseLerp(low.y, high.y, lowInner.y);
    const float top = engine::InverseLerp(high.y, low.y, highInner.y);
    // Edge i leads from corner i to the next, so this order makes edges 0 and 2 run along x, as
    // AxisOf expects.
    const Corners corners{{
        {lowInner, low, lowUv, {0, 0}, bottom, left, bottomLeft},
        {{highInner.x, lowInner.y}, {high.x, low.y}, {highUv.x, lowUv.y}, {1, 0}, right, bottom, bottomRight},
        {highInner, high, highUv, {1, 1}, top, right, topRight},
        {{lowInner.x, highInner.y}, {low.x, high.y}, {lowUv.x, highUv.y}, {0, 1}, left, top, topLeft},
    }};

    // With 0 steps AddCorner would still run once and divide 0 by 0.
    if (sideSubdivisions > 0)
        for (size_t i = 0; i < 4; i++) AddCorner(mesh, corners, i, sideSubdivisions, color);
    for (size_t i = 0; i < 4; i++) AddSide(mesh, corners, i, iterations, color);
    std::array<engine::UiVertex, 4> middle;
    for (size_t i = 0; i < 4; i++) middle[i] = Vertex(corners[i].vertexInner, corners[i].uvInner, color);
    mesh.AddQuad(middle);
}

} // namespace game
