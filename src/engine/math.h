#pragma once

#include <cmath>
#include <glm/ext/quaternion_float.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

// Space is left-handed: x to the right, y up, z forward. Angles are in degrees; rotations are applied z, then
// x, then y.
namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Mat4 = glm::mat4;
using Quaternion = glm::quat;

constexpr float Pi = 3.14159265358979f;
constexpr Quaternion Unturned{1, 0, 0, 0};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color operator*(float k) const { return {r * k, g * k, b * k, a * k}; }
    constexpr Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    constexpr Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
};

constexpr Color White{1, 1, 1, 1}, Black{0, 0, 0, 1}, Clear{0, 0, 0, 0};

// (x, y) is the lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr Vec2 Min() const { return {x, y}; }
    constexpr Vec2 Max() const { return {x + width, y + height}; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr Vec2 Size() const { return {width, height}; }

    constexpr bool Contains(Vec2 p) const {
        return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height;
    }

    constexpr bool operator==(const Rect&) const = default;
};

struct Ray {
    Vec3 origin{0};
    Vec3 direction{0, 0, 1};
};

constexpr float Clamp(float v, float low, float high) { return v < low ? low : v > high ? high : v; }
constexpr float Clamp01(float v) { return Clamp(v, 0, 1); }

// Goes on past both ends: a curve may push t beyond 1.
template <class T>
constexpr T LerpUnclamped(const T& a, const T& b, float t) {
    return a + (b - a) * t;
}

template <class T>
constexpr T Lerp(const T& a, const T& b, float t) {
    return t <= 0 ? a : t >= 1 ? b : LerpUnclamped(a, b, t);
}

// Where v stands between a and b, 0 to 1; 0 if they are the same.
constexpr float InverseLerp(float a, float b, float v) { return a == b ? 0 : Clamp01((v - a) / (b - a)); }

float MoveTowards(float from, float to, float step);

Quaternion Euler(float x, float y, float z);
inline Quaternion Euler(Vec3 degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
// Each angle in [0, 360).
Vec3 EulerAngles(const Quaternion& q);
// The rotation that turns z to `forward` and keeps y near `up`; none for a zero direction.
Quaternion LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});
// The rotation by an angle about an axis of any length.
Quaternion AngleAxis(float degrees, Vec3 axis);
Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t); // normalised

// An angle brought into [0, 360), and the way from one angle to another in (-180, 180].
float Repeat360(float degrees);
float DeltaAngle(float from, float to);

} // namespace engine
