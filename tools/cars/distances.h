#pragma once

#include <algorithm>
#include <functional>
#include <glm/geometric.hpp>

#include "engine/math.h"

// Shapes as functions: how far a point lies from the surface, in metres, negative inside. Gaps, round edges,
// trims and shadows all follow from that.
namespace cars {

using engine::Vec2, engine::Vec3;
using Distance = std::function<float(Vec3)>;

struct Box {
    Vec3 min{0}, max{0};
};

// ---- numbers
inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline float Smooth(float from, float to, float at) {
    const float t = engine::Clamp01((at - from) / (to - from));
    return t * t * (3 - 2 * t);
}
inline Vec3 Mirrored(Vec3 p) { return {std::fabs(p.x), p.y, p.z}; } // what is on one side is on both
inline Vec3 Normalized(Vec3 v) {
    const float length = glm::length(v);
    return length > 0 ? v / length : Vec3(0, 1, 0);
}

// ---- joins. Soft ones are cubic: highlights run on over them. Round ones have edges of a true radius
inline float SoftUnion(float a, float b, float width) {
    const float h = std::max(width - std::fabs(a - b), 0.0f) / width;
    return std::min(a, b) - h * h * h * width / 6;
}
inline float SoftCommon(float a, float b, float width) { return -SoftUnion(-a, -b, width); }
inline float RoundCommon(float a, float b, float radius) {
    return std::min(-radius, std::max(a, b)) +
           std::hypot(std::max(radius + a, 0.0f), std::max(radius + b, 0.0f));
}
inline float RoundCut(float a, float b, float radius) { return RoundCommon(a, -b, radius); }

// ---- bodies
inline float RoundRect(float x, float y, float halfWidth, float halfHeight, float radius) {
    const float a = std::fabs(x) - halfWidth + radius, b = std::fabs(y) - halfHeight + radius;
    return std::hypot(std::max(a, 0.0f), std::max(b, 0.0f)) + std::min(std::max(a, b), 0.0f) - radius;
}
inline float Block(Vec3 p, Vec3 center, Vec3 half, float radius) {
    const Vec3 q = glm::abs(p - center) - half + radius;
    return glm::length(glm::max(q, Vec3(0))) + std::min(std::max(q.x, std::max(q.y, q.z)), 0.0f) - radius;
}
inline float Ellipsoid(Vec3 p, Vec3 center, Vec3 radii) {
    const Vec3 a = (p - center) / radii;
    const float near = glm::length(a), steep = glm::length(a / radii);
    return steep < 1e-6f ? -std::min(radii.x, std::min(radii.y, radii.z)) : near * (near - 1) / steep;
}
inline float Rod(Vec3 p, Vec3 from, Vec3 to, float radius) {
    const Vec3 way = to - from;
    const float at = engine::Clamp01(glm::dot(p - from, way) / glm::dot(way, way));
    return glm::length(p - from - way * at) - radius;
}
// Round things: `along` is the way along their axis, x and y go across.
inline float Disc(float along, float x, float y, float radius, float half, float edge) {
    const float a = std::hypot(x, y) - radius + edge, b = std::fabs(along) - half + edge;
    return std::hypot(std::max(a, 0.0f), std::max(b, 0.0f)) + std::min(std::max(a, b), 0.0f) - edge;
}
inline float Ring(float along, float x, float y, float radius, float thickness) {
    return std::hypot(std::hypot(x, y) - radius, along) - thickness;
}

} // namespace cars
