#pragma once

#include <functional>
#include <vector>

#include "engine/app.h"
#include "engine/input/colliders.h"

namespace engine {

// The colliders that are enabled.
struct ColliderList {
    std::vector<Collider2D*> flat;
    std::vector<Collider*> solid;
    static ColliderList& Get() { return App::Get().Own<ColliderList>(); }
};

// CastRay() among those whose object passes.
std::optional<RayHit> CastRayAt(const Ray& ray, float maxDistance, uint32_t layers,
                                const std::function<bool(SceneObject&)>& passes);

} // namespace engine
