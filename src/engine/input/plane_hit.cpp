/*
 * Finds where a ray crosses the plane of a matrix's x and y axes; the distance is negative if that
 * is behind the ray's origin.
 */
#include "engine/input/plane_hit.h"

#include <glm/geometric.hpp>

namespace engine {

std::optional<PlaneHit> MeetPlane(const Ray& ray, const Mat4& toWorld) {
    const Vec3 right(toWorld[0]), up(toWorld[1]), origin(toWorld[3]);
    const Vec3 normal = glm::cross(right, up);
    const float area = glm::dot(normal, normal), facing = glm::dot(ray.direction, normal);
    if (area < 1e-24f || facing * facing < area * 1e-12f) return {};
    const float distance = glm::dot(origin - ray.origin, normal) / facing;
    const Vec3 point = ray.origin + ray.direction * distance, way = point - origin;
    // way is x * right + y * up, so the first product is x * area, however the axes are scaled or
    // skewed.
    const Vec2 local(glm::dot(glm::cross(way, up), normal), glm::dot(glm::cross(right, way), normal));
    return PlaneHit{distance, point, local / area};
}

} // namespace engine
