/*
 * Answers which shapes a point or a ray hits, and lets released bodies fall. Colliders enter the
 * run's ColliderList when they are enabled and leave it when disabled, so a search meets enabled
 * ones only. For a ray, CastRayAt() walks the solid ones, brings the ray into each object's space,
 * asks the shape for its Distance() and keeps the nearest hit. Flat ones are only asked whether a
 * local point lies in them.
 */
#include "engine/input/colliders.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/input/collider_list.h"

namespace engine {

// ---- flat ones

void Collider2D::Enabled() { ColliderList::Get().flat.push_back(this); }
void Collider2D::Disabled() { std::erase(ColliderList::Get().flat, this); }

// The edges count, and a negative size works like a positive one: with center 1 and size -2 the
// reach is 1, so x from 0 to 2 is inside.
bool BoxCollider2D::Contains(Vec2 p) const {
    const Vec2 reach = glm::abs(size) / 2.0f, way = glm::abs(p - center);
    return way.x <= reach.x && way.y <= reach.y;
}

void BoxCollider2D::CopyTo(SceneObject& other) const {
    const Ref<BoxCollider2D> copy = other.Add<BoxCollider2D>();
    copy->center = center;
    copy->size = size;
}

bool PolygonCollider2D::Contains(Vec2 p) const {
    return std::ranges::count_if(outlines, [p](const Polygon& each) { return IsInside(each, p); }) % 2 == 1;
}

void PolygonCollider2D::CopyTo(SceneObject& other) const {
    other.Add<PolygonCollider2D>()->outlines = outlines;
}

// ---- solid ones

void Collider::Enabled() { ColliderList::Get().solid.push_back(this); }
void Collider::Disabled() { std::erase(ColliderList::Get().solid, this); }

std::optional<float> BoxCollider::Distance(const Ray& ray) const {
    // The stretch of the ray that lies between the faces of all axes so far. With faces at z 4 and
    // 6 and a direction of 2 along z it becomes 2 to 3, and the answer is 2.
    float enter = 0, leave = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; axis++) {
        float low = center[axis] - std::abs(size[axis]) / 2 - ray.origin[axis];
        float high = low + std::abs(size[axis]), way = ray.direction[axis];
        // Along the faces the ray is between them for the whole way or never, and there is nothing
        // to divide by.
        if (way == 0) {
            if (low > 0 || high < 0) return {};
            continue;
        }
        if (way < 0) std::swap(low, high);
        enter = std::max(enter, low / way);
        leave = std::min(leave, high / way);
    }
    // From inside nothing is hit, as with every shape here.
    return enter <= leave && enter > 0 ? std::optional(enter) : std::nullopt;
}

std::optional<float> MeshCollider::Distance(const Ray& ray) const {
    if (!mesh) return {};
    std::optional<float> nearest;
    for (const auto& part : mesh->triangles) {
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            const Vec3 corner = mesh->vertices[part[i]];
            const Vec3 a = mesh->vertices[part[i + 1]] - corner, b = mesh->vertices[part[i + 2]] - corner;
            const Vec3 across = glm::cross(ray.direction, b);
            const float facing = glm::dot(a, across); // above 0 for a triangle that turns clockwise
            // Drops edge-on triangles too, which would divide by 0 below.
            if (facing <= 0) continue;
            const Vec3 from = ray.origin - corner, turned = glm::cross(from, a);
            // The shares of the sides a and b at the hit: inside the triangle neither is negative
            // and their sum is 1 at most.
            const float u = glm::dot(from, across) / facing, v = glm::dot(ray.direction, turned) / facing;
            float t = glm::dot(b, turned) / facing;
            if (u >= 0 && v >= 0 && u + v <= 1 && t >= 0 && (!nearest || t < *nearest)) nearest = t;
        }
    }
    return nearest;
}

void BoxCollider::CopyTo(SceneObject& other) const {
    const Ref<BoxCollider> copy = other.Add<BoxCollider>();
    copy->center = center;
    copy->size = size;
}

void MeshCollider::CopyTo(SceneObject& other) const { other.Add<MeshCollider>()->mesh = mesh; }

std::optional<RayHit> CastRay(const Ray& ray, float maxDistance, uint32_t layers) {
    return CastRayAt(ray, maxDistance, layers, nullptr);
}

std::optional<RayHit> CastRayAt(const Ray& ray, float maxDistance, uint32_t layers,
                                const std::function<bool(SceneObject&)>& passes) {
    std::optional<RayHit> nearest;
    const float length = glm::length(ray.direction);
    if (length <= 0) return {};
    for (Collider* collider : ColliderList::Get().solid) {
        SceneObject& object = *collider->object;
        if (object.IsDying() || !(layers >> object.layer & 1)) continue;
        // The local direction isn't normalised, so that distances are the same in both spaces.
        const Vec3 origin = object.ToLocal(ray.origin), ahead = object.ToLocal(ray.origin + ray.direction);
        const auto share = collider->Distance({origin, ahead - origin});
        if (!share) continue;
        // With a direction of length 2, a share of 3 is 6 in the world.
        const float distance = *share * length;
        if (distance > maxDistance || (nearest && distance >= nearest->distance)) continue;
        // Asked last, about a hit that would be the nearest; if it doesn't pass, what lies behind
        // can still be found. It mustn't enable or disable solid colliders, whose list is being
        // walked.
        if (passes && !passes(object)) continue;
        nearest = {collider, distance, ray.origin + ray.direction * *share};
    }
    return nearest;
}

// ---- falling

void Body2D::Update() {
    if (!isReleased) return;
    const float time = App::Get().clock.deltaTime;
    // The new speed already moves this frame: from rest, with gravity 10 and a time of 0.1, it
    // becomes -1 and the object sinks by 0.1.
    velocity.y -= gravity * time;
    object->SetPosition(object->Position() + Vec3(velocity * time, 0));
    object->SetLocalRotation(Euler(0, 0, spin * time) * object->LocalRotation());
}

} // namespace engine
