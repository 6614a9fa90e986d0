/*
 * Turns angles in degrees into quaternions and back, and blends or compares them, with an answer
 * also for input that has no direction or more than one reading.
 */
#include "engine/math.h"

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}

Quaternion Euler(float x, float y, float z) {
    return AngleAxis(y, {0, 1, 0}) * AngleAxis(x, {1, 0, 0}) * AngleAxis(z, {0, 0, 1});
}

Vec3 EulerAngles(const Quaternion& q) {
    // The matrix of y * x * z; glm's first index is the column.
    glm::mat3 m = glm::mat3_cast(q);
    // Rounding can take this just past 1, where asin gives NaN.
    const float sinX = Clamp(-m[2][1], -1, 1);
    Vec3 angles;
    if (std::abs(sinX) > 0.99999f) { // looking straight up or down: all turning is about y
        angles = {std::copysign(90.0f, sinX), glm::degrees(std::atan2(-m[0][2], m[0][0])), 0};
    } else {
        angles = {glm::degrees(std::asin(sinX)), glm::degrees(std::atan2(m[2][0], m[2][2])),
                  glm::degrees(std::atan2(m[0][1], m[1][1]))};
    }
    return {Repeat360(angles.x), Repeat360(angles.y), Repeat360(angles.z)};
}

Quaternion LookRotation(Vec3 forward, Vec3 up) {
    constexpr float tiny = 1e-6f;
    if (glm::length(forward) < tiny) return Unturned;
    const Vec3 z = glm::normalize(forward);
    Vec3 x = glm::cross(up, z);
    // `up` is parallel to forward, so another axis stands in: for straight up, x comes out as (0,
    // 0, 1).
    if (glm::length(x) < tiny) x = glm::cross(std::abs(z.x) < 0.9f ? Vec3(1, 0, 0) : Vec3(0, 0, -1), z);
    x = glm::normalize(x);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quaternion AngleAxis(float degrees, Vec3 axis) {
    const float length = glm::length(axis);
    return length == 0 ? Unturned : glm::angleAxis(glm::radians(degrees), axis / length);
}

Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t) {
    t = Clamp01(t);
    // q and -q are the same rotation; the sign is flipped to go the shorter way.
    return glm::normalize(a * (1 - t) + (glm::dot(a, b) < 0 ? -b : b) * t);
}

float Repeat360(float degrees) {
    float r = std::fmod(degrees, 360.0f);
    if (r < 0) r += 360.0f;
    // A tiny negative such as -1e-9 plus 360 rounds to 360 itself, which lies outside the range.
    return r >= 360.0f ? 0 : r;
}

float DeltaAngle(float from, float to) {
    // From 350 to 10 is -340, brought to 20; from 10 to 350 is 340, so -20.
    const float delta = Repeat360(to - from);
    return delta > 180 ? delta - 360 : delta;
}

} // namespace engine
