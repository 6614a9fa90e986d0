#pragma once

#include <cstdint>

#include "engine/math.h"

namespace engine {

// A colour as vertices and pixels store it.
struct Color32 {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Color32() = default;
    constexpr Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    // Each channel cut to 0..1 and rounded to the nearest step, halves to the even one.
    Color32(const Color& c) : r(Channel(c.r)), g(Channel(c.g)), b(Channel(c.b)), a(Channel(c.a)) {}

    constexpr operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
    constexpr bool operator==(const Color32&) const = default;

private:
    static uint8_t Channel(float v) { return uint8_t(std::lrint(Clamp01(v) * 255)); }
};

// What the renderer draws: world positions, straight (not premultiplied) colours. The first texture
// coordinates run from (0, 0) at the lower left of the texture to (1, 1).
struct Vertex {
    Vec3 position{0};
    Color32 color;
    Vec2 uv{0};
    Vec2 uv2{0};
    int16_t normal[4] = {0, 0, -32767, 0}; // for lit meshes only; 8 bits would show in reflections
};

// What builders of UI geometry write: all that a vertex can carry. Only position, colour and the first two
// numbers of the first two channels are drawn.
struct UiVertex {
    Vec3 position{0};
    Vec3 normal{0};
    Vec4 tangent{0};
    Color32 color;
    Vec4 uv0{0}, uv1{0}, uv2{0}, uv3{0};
};

} // namespace engine
