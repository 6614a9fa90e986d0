#include "effects/frames/distorted_image_renderer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>

namespace game {

using engine::Vec2;
using engine::Vec3;
using engine::Vec4;

namespace {

constexpr float Tiny = 1e-5f;

// An edge of the inner area, and the strip of border that grows out of it.
struct VertexProperties {
    Vec3 vertexInner, nextVertexInner; // where it begins and ends
    float borderWidth;                 // how far the strip reaches outwards
    float borderLength;                // of one tile
    Vec2 borderUv00, borderUv10;       // of the strip's inner side, at its begin and end
    Vec2 borderUv01;                   // of its outer side, at its begin
    Vec2 uv11;                         // of the sprite's corner at its end

    Vec3 directionToNext = glm::normalize(nextVertexInner - vertexInner);
    Vec3 orthoDirection = {directionToNext.y, -directionToNext.x, 0}; // outwards

    float Length() const { return glm::distance(vertexInner, nextVertexInner); }
    Vec2 BorderUv11() const { return borderUv10 + borderUv01 - borderUv00; }

    // x runs along the edge, y across the strip; both from 0 to 1.
    Vec3 GetVertexBorder(float x, float y) const {
        return engine::LerpUnclamped(vertexInner, nextVertexInner, x) + orthoDirection * (borderWidth * y);
    }
};

engine::UiVertex Corner(Vec3 position, Vec2 uv, engine::Color32 color) {
    return {.position = position, .color = color, .uv0 = Vec4(uv, 0, 0)};
}

void AddTiles(engine::ui::MeshBuilder& mesh, const VertexProperties& edge, engine::Color32 color) {
    const float length = edge.Length();
    const int tiles = std::max(TilesOn(length, edge.borderLength), 1);
    const Vec2 outwards = edge.borderUv01 - edge.borderUv00;
    for (int i = 0; i < tiles; i++) {
        const float from = float(i) * edge.borderLength;
        const float to = std::min(from + edge.borderLength, length);
        const Vec2 uvEnd =
            engine::LerpUnclamped(edge.borderUv00, edge.borderUv10, (to - from) / edge.borderLength);
        const auto corner = [&](float along, float across, Vec2 uv) {
            return Corner(edge.GetVertexBorder(along / length, across), uv, color);
        };
        mesh.AddQuad({corner(from, 0, edge.borderUv00), corner(to, 0, uvEnd), corner(to, 1, uvEnd + outwards),
                      corner(from, 1, edge.borderUv01)});
    }
}

// Where the outer lines of two neighbouring strips meet.
Vec3 OuterCorner(const VertexProperties& edge, const VertexProperties& next) {
    const float across = next.borderWidth * glm::dot(edge.directionToNext, next.orthoDirection);
    const Vec3 besides = edge.GetVertexBorder(1, 1) + edge.directionToNext * across;
    const float missing = glm::distance(next.GetVertexBorder(0, 1), besides);
    const float slope = glm::dot(edge.orthoDirection, next.directionToNext);
    // For a right angle the root is that of 0, which rounding may put just below it.
    const float along = missing * std::sqrt(std::max(0.0f, 1 / (slope * slope) - 1));
    const bool isAcute = glm::dot(edge.directionToNext, next.directionToNext) <= 0;
    return besides + edge.directionToNext * (isAcute ? along : -along);
}

} // namespace

int TilesOn(float length, float tile) {
    constexpr float most = 1000;
    return tile > 0 ? int(std::min(std::ceil(length / tile - Tiny), most)) : 0;
}

bool DistortedImageRenderer::HasCorners() const {
    const std::array<Vec3, 4> corners{bl, br, tr, tl};
    for (size_t i = 0; i < 4; i++) {
        const Vec3 edge = corners[(i + 1) % 4] - corners[i],
                   next = corners[(i + 2) % 4] - corners[(i + 1) % 4];
        // An edge without a length is parallel to everything.
        if (glm::length(glm::cross(edge, next)) <= Tiny * glm::length(edge) * glm::length(next)) return false;
    }
    return true;
}

void DistortedImageRenderer::FillMeshDistortCorners(engine::ui::MeshBuilder& mesh) const {
    mesh.Clear();
    if (!sprite || !HasCorners()) return;
    const engine::Border border = sprite->border;
    const float width = sprite->size.x - border.left - border.right;
    const float height = sprite->size.y - border.bottom - border.top;
    if (width <= 0 || height <= 0) return;

    // The lines at which the sprite is cut into nine.
    const float left = border.left / sprite->size.x, right = 1 - border.right / sprite->size.x;
    const float bottom = border.bottom / sprite->size.y, top = 1 - border.top / sprite->size.y;
    const std::array<VertexProperties, 4> edges{{
        {bl, br, border.bottom, width, {left, bottom}, {right, bottom}, {left, 0}, {1, 0}},
        {br, tr, border.right, height, {right, bottom}, {right, top}, {1, bottom}, {1, 1}},
        {tr, tl, border.top, width, {right, top}, {left, top}, {right, 1}, {0, 1}},
        {tl, bl, border.left, height, {left, top}, {left, bottom}, {0, top}, {0, 0}},
    }};

    for (const VertexProperties& edge : edges) AddTiles(mesh, edge, color);
    for (size_t i = 0; i < 4; i++) {
        const VertexProperties &edge = edges[i], &next = edges[(i + 1) % 4];
        mesh.AddQuad({Corner(edge.nextVertexInner, edge.borderUv10, color),
                      Corner(edge.GetVertexBorder(1, 1), edge.BorderUv11(), color),
                      Corner(OuterCorner(edge, next), edge.uv11, color),
                      Corner(next.GetVertexBorder(0, 1), next.borderUv01, color)});
    }
    std::array<engine::UiVertex, 4> middle;
    for (size_t i = 0; i < 4; i++) middle[i] = Corner(edges[i].vertexInner, edges[i].borderUv00, innerColor);
    mesh.AddQuad(middle);
}

} // namespace game
